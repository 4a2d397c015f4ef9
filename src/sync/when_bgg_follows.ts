import type { BggChangeKind } from '#/models/repository/bgg_change_repository';
import { isSameUser } from '#/models/same_user';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { accountOf } from '#/sync/accounts';

/**
 * Half a sentence for the question before a change of this kind: BGG follows now, or at the next sign-in. Empty if
 * it will not hear of it. `ids`: the plays, or the games for an entry.
 */
export async function whenBggFollows(
  services: Services,
  kind: BggChangeKind,
  ids: readonly number[],
): Promise<string> {
  const { repository, texts } = services;
  const known = await repository.bggChangesService.getAccounts(
    kind === 'entry' ? kind : 'play',
    ids,
  );
  const account = await accountOf(services, repository);
  // A play that waits for BGG goes there with the change. One that is deleted never does.
  const concerned = known.filter(
    ({ username, isOnBgg }) => isOnBgg || (kind === 'play' && username !== null),
  );
  if (concerned.length === 0) return '';
  const user = getBGGUser(services);
  const isNow = concerned.some(
    ({ username }) => user && isSameUser(username ?? account, user.username),
  );
  return texts.text(isNow ? 'bgg_is_updated_msg' : 'bgg_is_updated_later_msg');
}

/** Whether BGG has plays with this person or place. It keeps their name as it was sent, whatever they are called here. */
export async function isNamedOnBgg(
  { repository: { countsService, bggChangesService } }: Services,
  link: 'playerId' | 'locationId',
  id: number,
): Promise<boolean> {
  const plays = await countsService.getPlaysNaming(link, id);
  const accounts = await bggChangesService.getAccounts(
    'play',
    plays.map(play => play.id),
  );
  return accounts.some(({ isOnBgg }) => isOnBgg);
}
