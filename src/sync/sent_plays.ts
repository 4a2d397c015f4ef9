import { getDateStringDB, pointInTime } from '#/extensions/date_time';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { PlayTexts, type PlayVersion } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { EitherRef } from '#/models/responses/either_ref';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { isFor } from '#/sync/accounts';
import { versionOf } from '#/sync/local_version';
import { findRemotePlay } from '#/sync/read_remote';
import { findSent, type SentPlay } from '#/sync/same_play';
import type { Outcome } from '#/sync/settle';

/**
 * If the connection breaks or the page is closed, nobody knows whether BGG got a new play. Sent again, it
 * might be there twice. So each version is noted before it is sent, and looked for in the user's log on BGG
 * before the play is sent again.
 */

/** Reads the user's plays on BGG until the play here has its id there. "WAITS": it is not listed. */
export async function findOnBgg(
  services: Services,
  username: string,
  { entryId, data }: BggChange<'play'>,
): Promise<Outcome> {
  const { objectid, playdate = '' } = data.base.at(-1)?.facts ?? {};
  const answer = await findRemotePlay(services, username, Number(objectid), async plays => {
    const { found } = await recognisePlays(services, plays, username);
    const isOlder = plays.some(({ date }) => date < getDateStringDB(playdate));
    return found.has(entryId) || (isOlder ? false : undefined);
  });
  if (EitherRef.hasErrors(answer)) return 'FAILED';
  return answer.item ? 'DONE' : 'WAITS';
}

/**
 * Gives plays the ids that they have in the user's log on BGG: their answers never came, or a restored
 * backup is from before they were sent. Imports and uploads call this first, or they would add the plays a
 * second time. Returns the plays here that were found, and those on BGG that the log does not know. `gone`: ids that
 * have left BGG, as another device may have sent such a play again.
 */
export const recognisePlays = <Play extends PlayRef>(
  { repository }: Services,
  plays: readonly Play[],
  username: string,
  gone: ReadonlySet<number> = new Set(),
): Promise<Readonly<{ found: ReadonlySet<number>; unknown: readonly Play[] }>> =>
  repository.transaction(async tx => {
    const rows = await tx.playsService.getAllPlays();
    const deleted = await tx.bggChangesService.getChanges('deletedPlay');
    const taken = new Set([...rows.map(({ bggPlayId }) => bggPlayId), ...deleted.keys()]);
    const free = plays.filter(({ id }) => id && !taken.has(id));
    const linked = rows.filter(({ bggPlayId }) => bggPlayId && !gone.has(bggPlayId));
    const isLinked = new Set(linked.map(({ id }) => id));
    const sent = findSent(free, await findCandidates(tx, rows, isLinked, free, username));
    for (const [play, { id, texts }] of sent) {
      await keepBggId(tx, id, texts, play.id ?? 0, username);
    }
    return {
      found: new Set([...sent.values()].map(({ id }) => id)),
      unknown: free.filter(play => !sent.has(play)),
    };
  });

async function findCandidates(
  tx: RepositoryService,
  rows: readonly Stored<PlaysRepository>[],
  isLinked: ReadonlySet<number>,
  listed: readonly PlayRef[],
  username: string,
): Promise<readonly SentPlay[]> {
  const waiting = (await tx.bggChangesService.getUnsentChanges(['play'])).filter(
    ({ entryId }) => !isLinked.has(entryId),
  );
  const sent = waiting
    .filter(change => isFor(username, change))
    .flatMap(({ entryId: id, data: { base, isCopied = false } }) =>
      base.toReversed().map((texts, age) => ({ id, texts, age, isCopied })),
    );
  // A play that still waits for its first upload is not on BGG, even if a similar one is.
  const others = new Set([...isLinked, ...waiting.map(({ entryId }) => entryId)]);
  const days = new Set(listed.map(({ date }) => getDateStringDB(date)));
  const unknown = rows.filter(
    ({ id, playDate }) => !others.has(id) && days.has(getDateStringDB(playDate)),
  );
  const noted = await tx.bggChangesService.getChanges(
    'play',
    unknown.map(({ id }) => id),
  );
  const unsent = (await readPlays(tx, unknown)).flatMap(play => {
    // Whoever was renamed here has the former name on the other device.
    const known = versionOf(play, noted.get(play.id)?.data.base ?? []);
    return [known, PlayTexts.of(play)].map(texts => ({
      id: play.id,
      texts,
      age: 0,
      isCopied: true,
    }));
  });
  return [...sent, ...unsent].sort((a, b) => a.id - b.id);
}

/** For a transaction. The user may have deleted the play here while it was on its way. */
export async function keepBggId(
  { playsService, bggChangesService }: RepositoryService,
  id: number,
  texts: PlayVersion,
  bggPlayId: number,
  username: string | null,
): Promise<void> {
  const change = await bggChangesService.getChange('play', id);
  const addedDate = pointInTime();
  if ((await playsService.updatePlayBggId(id, bggPlayId)) > 0) {
    const data = { base: [texts], unanswered: 0, addedDate };
    const note = { kind: 'play', entryId: id, username, data, doneDate: addedDate } as const;
    if (change) await bggChangesService.setData(change, data);
    else await bggChangesService.noteAll([note]);
  } else if (change) {
    await bggChangesService.forgetChanges([change.id]);
    await bggChangesService.note('deletedPlay', bggPlayId, {
      username: change.username ?? username,
      data: { gameId: Number(texts.facts.objectid), addedDate },
    });
  }
}
