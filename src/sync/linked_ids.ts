import { pointInTime } from '#/extensions/date_time';
import { isSameUser } from '#/models/same_user';
import { MINUTES_TO_DISTRUST_BGG } from '#/services/repositories/repository_bgg_changes_service';
import type { RepositoryService } from '#/services/repositories/repository_service';

/** The ids of plays and collection entries on BGG. */
type LinkedIds = Readonly<Record<'plays' | 'entries', ReadonlySet<number>>>;

/** What this account has on BGG as far as the log knows, without what BGG may not list yet. */
export async function getLinkedIds(tx: RepositoryService, username: string): Promise<LinkedIds> {
  const { bggChangesService, bggNotesService, gamesService, playsService } = tx;
  const owner = (await bggNotesService.getNote('import'))?.username;
  if (!isSameUser(owner, username)) return { plays: new Set(), entries: new Set() };
  const former = new Set(Object.values((await bggNotesService.getNote('formerPlays'))?.data ?? {}));
  const time = pointInTime(MINUTES_TO_DISTRUST_BGG);
  const changes = await bggChangesService.getChanges('play', 'newGame');
  const newOn = (kind: string) =>
    new Set(
      changes
        .filter(change => change.kind === kind && isNew(change.doneDate, change.data, time))
        .map(({ entryId }) => entryId),
    );
  const [newPlays, newGames] = [newOn('play'), newOn('newGame')];
  const plays = (await playsService.getAllPlays()).flatMap(({ id, bggPlayId }) =>
    bggPlayId && !former.has(id) && !newPlays.has(id) ? bggPlayId : [],
  );
  const entries = (await gamesService.getGames()).flatMap(({ id, bggCollId }) =>
    bggCollId && !newGames.has(id) ? bggCollId : [],
  );
  return { plays: new Set(plays), entries: new Set(entries) };
}

const isNew = (doneDate: string | null, data: object, time: string): boolean =>
  (doneDate ?? ('addedDate' in data ? String(data.addedDate) : '')) > time;
