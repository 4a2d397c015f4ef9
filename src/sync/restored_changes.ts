import { pointInTime } from '#/extensions/date_time';
import { EntryTexts } from '#/models/entry_texts';
import { PlayTexts } from '#/models/play_texts';
import type { SentPlay } from '#/models/repository/bgg_change_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { readPlays } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { versionOf } from '#/sync/pull_play';
import { sentPlay } from '#/sync/sent_plays';

/**
 * After a backup was restored, BGG may have heard since of what it had yet to hear then: from this
 * device, or from another one that has the same log.
 */

type Row = Stored<PlaysRepository>;

/** A play is known by its row, its game and the second in which it began, whatever else has changed. */
const keyOf = ({ id, gameId, playDate }: Row): string => `${id} ${gameId} ${playDate}`;

/** The state of each play in the replaced log. */
type KnownPlays = ReadonlyMap<
  string,
  Readonly<{ bggPlayId: number | null; username: string | null; sent: SentPlay | null }>
>;

export async function readKnownPlays(tx: RepositoryService): Promise<KnownPlays> {
  const changes = await tx.bggChangesService.getChanges('play');
  const noted = new Map(changes.map(change => [change.entryId, change]));
  const rows = await tx.playsService.getAllPlays();
  return new Map(
    rows.map(row => {
      const { username = null, data } = noted.get(row.id) ?? {};
      return [keyOf(row), { bggPlayId: row.bggPlayId, username, sent: data?.sent ?? null }];
    }),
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

/** Gives plays the ids that they got on BGG after the backup was made. What BGG says of them is newer. */
async function keepBggIds(tx: RepositoryService, before: KnownPlays): Promise<void> {
  const rows = await tx.playsService.getAllPlays();
  const taken = new Set(rows.map(({ bggPlayId }) => bggPlayId));
  const found = rows.flatMap(row => {
    const known = row.bggPlayId ? undefined : before.get(keyOf(row));
    return known?.bggPlayId && !taken.has(known.bggPlayId) ? { row, ...known } : [];
  });
  await tx.importService.updatePlays(found.map(({ row, bggPlayId }) => [row.id, { bggPlayId }]));
  const usernames = new Map(found.map(({ row, username }) => [row.id, username]));
  const plays = await readPlays(
    tx,
    found.map(({ row }) => row),
  );
  await tx.bggChangesService.noteAll(
    plays.map(play => ({
      kind: 'play' as const,
      entryId: play.id,
      username: usernames.get(play.id) ?? null,
      data: { base: [PlayTexts.of(play)], isAnswered: true, sent: null },
      doneDate: pointInTime(),
    })),
  );
}

async function doubtPlays(tx: RepositoryService, before: KnownPlays): Promise<void> {
  const changes = (await tx.bggChangesService.getUnsentChanges()).filter(
    change => change.kind === 'play',
  );
  const rows = await tx.playsService.getPlaysByIds(changes.map(({ entryId }) => entryId));
  const rowOf = new Map(rows.map(row => [row.id, row]));
  const plays = new Map((await readPlays(tx, rows)).map(play => [play.id, play]));
  for (const change of changes) {
    const [row, play] = [rowOf.get(change.entryId), plays.get(change.entryId)];
    if (!row || !play) continue;
    const known = before.get(keyOf(row));
    // Another device may have sent it only just now.
    const copy = { ...(change.data.copy ?? sentPlay(play)), date: pointInTime() };
    await tx.bggChangesService.setData(change, {
      ...change.data,
      restored: versionOf(play, change.data.base),
      ...(play.bggPlayId ? { sent: null } : { sent: known?.sent ?? change.data.sent, copy }),
    });
  }
}

async function doubtEntries({ bggChangesService, gamesService }: RepositoryService): Promise<void> {
  for (const change of await bggChangesService.getChanges('entry')) {
    const game = change.doneDate ? null : await gamesService.getGameById(change.entryId);
    if (!game) continue;
    const sent = { id: crypto.randomUUID(), date: pointInTime() };
    const restored = EntryTexts.of(game);
    await bggChangesService.setData(change, { ...change.data, restored, sent });
  }
}
