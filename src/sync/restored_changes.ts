import { pointInTime } from '#/extensions/date_time';
import { type EntryPart, entryParts } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import { PlayChanges } from '#/models/play_changes';
import { PlayTexts } from '#/models/play_texts';
import type { SentPlay } from '#/models/repository/bgg_change_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { readPlay } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { toldOf } from '#/sync/collection_entries';

/**
 * After a backup was restored, BGG may have heard since of what it had yet to hear then: from this
 * device, or from another one that has the same log.
 */

type Row = Stored<PlaysRepository>;

/** A play is known by its row, its game and the second in which it began, whatever else has changed. */
const keyOf = ({ id, gameId, playDate }: Row): string => `${id} ${gameId} ${playDate}`;

/** What the replaced log knew of its plays on BGG. */
type KnownPlays = ReadonlyMap<
  string,
  Readonly<{ bggPlayId: number | null; sent: SentPlay | null }>
>;

export async function readKnownPlays(tx: RepositoryService): Promise<KnownPlays> {
  const noted = new Map(
    (await tx.bggChangesService.getChanges('play')).map(({ entryId, data }) => [
      entryId,
      data.sent,
    ]),
  );
  const rows = await tx.playsService.getAllPlays();
  return new Map(
    rows.map(row => [keyOf(row), { bggPlayId: row.bggPlayId, sent: noted.get(row.id) ?? null }]),
  );
}

/** For the transaction of the restore. */
export async function reviseRestoredChanges(
  tx: RepositoryService,
  before: KnownPlays,
): Promise<void> {
  await keepBggIds(tx, before);
  await doubtPlays(tx, before);
  await doubtEntries(tx);
}

/** Gives plays the ids that they got on BGG after the backup was made. */
async function keepBggIds(tx: RepositoryService, before: KnownPlays): Promise<void> {
  const { playsService, bggChangesService, importService } = tx;
  const rows = await playsService.getAllPlays();
  const taken = new Set(rows.map(({ bggPlayId }) => bggPlayId));
  const found = rows.flatMap((row): [number, { bggPlayId: number }][] => {
    const bggPlayId = row.bggPlayId ? null : before.get(keyOf(row))?.bggPlayId;
    return bggPlayId && !taken.has(bggPlayId) ? [[row.id, { bggPlayId }]] : [];
  });
  await importService.updatePlays(found);
  // What BGG says of them is newer than what the backup does.
  for (const [id] of found) await bggChangesService.forget('play', id);
}

async function doubtPlays(tx: RepositoryService, before: KnownPlays): Promise<void> {
  const { bggChangesService, playsService } = tx;
  for (const change of await bggChangesService.getChanges('play')) {
    const row = change.doneDate ? null : await playsService.getPlayById(change.entryId);
    const play = row && (await readPlay(tx, row.id));
    if (!play) continue;
    const texts = PlayTexts.of(play);
    const { told } = PlayChanges.toldOf(change, texts);
    const known = before.get(keyOf(row));
    const maybe = {
      id: crypto.randomUUID(),
      date: pointInTime(),
      isOld: true,
      gameId: play.game.bggId,
      texts,
    };
    const sent = known ? known.sent : maybe;
    await bggChangesService.setData(change, {
      ...change.data,
      told: [...told, texts],
      isHeard: false,
      sent: play.bggPlayId ? null : sent,
    });
  }
}

async function doubtEntries({ bggChangesService, gamesService }: RepositoryService): Promise<void> {
  for (const change of await bggChangesService.getChanges<EntryPart>(...entryParts)) {
    const game = change.doneDate ? null : await gamesService.getGameById(change.entryId);
    if (!game) continue;
    const told = [...toldOf(change).told, EntryTexts.of(game, change.kind)];
    await bggChangesService.setData(change, { ...change.data, told, isHeard: false });
  }
  for (const change of await bggChangesService.getChanges('newGame')) {
    if (change.doneDate) continue;
    const sent = { id: crypto.randomUUID(), date: pointInTime() };
    await bggChangesService.setData(change, { ...change.data, sent });
  }
}
