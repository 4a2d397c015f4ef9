import { getStringDB, pointInTime } from '#/extensions/date_time';
import { EntryTexts } from '#/models/entry_texts';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { readPlays } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { versionOf } from '#/sync/local_version';
import { push } from '#/sync/merge';
import { keepBggId } from '#/sync/sent_plays';

/**
 * A backup holds what BGG has yet to hear. So BGG may hear it twice: from the device that made the backup, and
 * from the one that restores it.
 */

type Row = Stored<PlaysRepository>;

/** The plays of the replaced log, with what was noted of them. */
type KnownPlays = ReadonlyMap<string, Readonly<{ row: Row; change?: BggChange<'play'> }>>;

/** A play is known by its row, its game and the second in which it began, whatever else has changed. */
const keyOf = ({ id, gameId, playDate }: Pick<Row, 'id' | 'gameId' | 'playDate'>): string =>
  `${id} ${gameId} ${getStringDB(playDate)}`;
const keyOfPlay = (play: PlayState): string => keyOf({ ...play, gameId: play.game.id });

export async function readKnownPlays(tx: RepositoryService): Promise<KnownPlays> {
  const noted = await tx.bggChangesService.getChanges('play');
  const rows = await tx.playsService.getAllPlays();
  return new Map(rows.map(row => [keyOf(row), { row, change: noted.get(row.id) }]));
}

/** For the transaction of the restore. */
export async function reviseRestoredChanges(
  tx: RepositoryService,
  before: KnownPlays,
): Promise<void> {
  await keepBggIds(tx, before);
  await noteCopies(tx, { before });
  for (const change of await tx.bggChangesService.getUnsentChanges(['entry'])) {
    const game = await tx.gamesService.getGameByBGGId(change.entryId);
    if (!game?.visible) continue;
    const data = { ...change.data, ...push(change.data, EntryTexts.of(game)) };
    await tx.bggChangesService.setData(change, {
      ...data,
      addedDate: pointInTime(),
      isRestored: true,
    });
  }
}

/** Gives plays the ids that they got on BGG after the backup was made. What BGG says of them is newer. */
async function keepBggIds(tx: RepositoryService, before: KnownPlays): Promise<void> {
  const rows = await tx.playsService.getAllPlays();
  const taken = new Set(rows.map(({ bggPlayId }) => bggPlayId));
  const unlinked = rows.filter(row => !row.bggPlayId && before.get(keyOf(row))?.row.bggPlayId);
  for (const play of await readPlays(tx, unlinked)) {
    const { row, change } = before.get(keyOfPlay(play)) ?? {};
    if (!row?.bggPlayId || taken.has(row.bggPlayId)) continue;
    await keepBggId(tx, play.id, PlayTexts.of(play), row.bggPlayId, change?.username ?? null);
  }
}

/**
 * Notes plays that BGG may get from another device. Without `before` a backup is about to be made, or a play was
 * scanned, and only new plays could be there twice.
 */
export async function noteCopies(
  tx: RepositoryService,
  { before, only }: Readonly<{ before?: KnownPlays; only?: number }> = {},
): Promise<void> {
  const unsent = await tx.bggChangesService.getUnsentChanges(['play']);
  const changes = unsent.filter(({ entryId }) => only === undefined || entryId === only);
  const rows = await tx.playsService.getPlaysByIds(changes.map(({ entryId }) => entryId));
  const plays = new Map((await readPlays(tx, rows)).map(play => [play.id, play]));
  for (const change of changes) {
    const play = plays.get(change.entryId);
    if (!play || (play.bggPlayId && !before)) continue;
    const known = play.bggPlayId ? null : before?.get(keyOfPlay(play))?.change;
    const noted = known?.data ?? change.data;
    // The other device leaves the names that BGG has. If BGG does not have the play yet, it gets the present ones.
    const edited = push(noted, versionOf(play, noted.base));
    const history = play.bggPlayId ? edited : push(edited, PlayTexts.of(play));
    await tx.bggChangesService.setData(change, { ...change.data, ...history, isCopied: true });
  }
}
