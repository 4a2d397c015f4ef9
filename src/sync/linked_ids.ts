/*
 * Collects the BGG ids of one account's plays and collection entries as two sets. Who owns what
 * comes from `readOwners`, asked once for each kind, and user names are compared with
 * `isSameUser`.
 */
import { pointInTime } from '#/extensions/date_time';
import { isSameUser } from '#/models/same_user';
import { MINUTES_TO_DISTRUST_BGG } from '#/services/repositories/repository_bgg_changes_service';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { readOwners } from '#/sync/accounts';

/** The ids of plays and collection entries on BGG. */
type LinkedIds = Readonly<Record<'plays' | 'entries', ReadonlySet<number>>>;

/** What this account has on BGG as far as the log knows, without what BGG may not list yet. */
export async function getLinkedIds(tx: RepositoryService, username: string): Promise<LinkedIds> {
  const { bggChangesService, gamesService, playsService } = tx;
  const hourAgo = pointInTime(MINUTES_TO_DISTRUST_BGG);
  const ownerOf = await readOwners(tx, 'play');
  const plays = (await playsService.getAllPlays()).filter(play => {
    const { username: owner, addedDate } = ownerOf(play);
    // A play added after `hourAgo` is left out, as its absence from BGG's list would prove nothing
    // yet.
    return isSameUser(owner, username) && addedDate <= hourAgo;
  });
  const entryOwnerOf = await readOwners(tx, 'entry');
  // Where nothing was sent the date is '', which sorts before every other text, so such a change
  // is not in `added`.
  const added = (await bggChangesService.getChanges('entry')).filter(
    ({ data }) => (data.sent?.date ?? '') > hourAgo,
  );
  const newGames = new Set(added.map(({ entryId }) => entryId));
  const games = (await gamesService.getGames()).filter(
    game => isSameUser(entryOwnerOf(game).username, username) && !newGames.has(game.id),
  );
  // Missing ids, null or 0, become empty lists and vanish in `flatMap`.
  return {
    plays: new Set(plays.flatMap(({ bggPlayId }) => bggPlayId || [])),
    entries: new Set(games.flatMap(({ bggCollId }) => bggCollId || [])),
  };
}
