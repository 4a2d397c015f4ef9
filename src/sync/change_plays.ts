import { dequal } from 'dequal';
import { GameState } from '#/models/game_state';
import { PlayChanges } from '#/models/play_changes';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import { readPlay, readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { accountOf } from '#/sync/settle';

/** Of a play that BGG gets as a whole. */
export const untold = { told: [], isHeard: false, sent: null } as const;

/**
 * For the transaction that stores a new play. While nobody is signed in, it waits for whom the log belongs to;
 * before there is an account, for the upload of all.
 */
export async function noteNewPlay(
  services: Services,
  tx: RepositoryService,
  id: number,
): Promise<void> {
  const username = await accountOf(services, tx);
  if (username === null) return;
  await tx.bggChangesService.note('play', id, { username, data: untold });
}

/**
 * Lets BGG have a play as it is here, whatever it had before. `isNew`: the play was deleted there.
 * Tells whether it is one for BGG.
 */
export const noteWholePlay = (
  services: Services,
  id: number,
  { isNew = false } = {},
): Promise<boolean> =>
  services.repository.transaction(async tx => {
    const play = await readPlay(tx, id);
    if (!play || !GameState.hasBggId(play.game)) return false;
    if (isNew) await tx.playsService.updatePlayBggId(id, null);
    const { sent = null, addedDate } =
      (await tx.bggChangesService.getChange('play', id))?.data ?? {};
    const here = PlayTexts.of(play);
    // BGG knows nothing of what it says here, but may know more.
    const told = play.bggPlayId && !isNew ? [PlayChanges.unknown(here)] : [];
    await tx.bggChangesService.note('play', id, {
      username: await accountOf(services, tx),
      data: { told, isHeard: false, sent, ...(addedDate && !isNew && { addedDate }) },
    });
    return true;
  });

/** For the transaction that deletes a play, before it does so. */
export async function noteDeletion(
  services: Services,
  tx: RepositoryService,
  id: number,
): Promise<void> {
  const { bggChangesService, gamesService, playsService } = tx;
  const play = await playsService.getPlayById(id);
  const bggPlayId = play?.bggPlayId;
  const change = await bggChangesService.getChange('play', id);
  if (bggPlayId) {
    const username = await accountOf(services, tx);
    const gameId = (await gamesService.getGameById(play.gameId))?.bggId ?? null;
    const { addedDate } = change?.data ?? {};
    const data = { gameId, ...(addedDate && { addedDate }) };
    await bggChangesService.note('deletedPlay', bggPlayId, { username, data });
  }
  // A play that is on its way to BGG will have to be found there.
  if (bggPlayId || !change?.data.sent) await bggChangesService.forget('play', id);
}

/** Changes stored plays, and notes what of it concerns BGG. Gives the ids of the plays to send. */
export function changePlays(
  services: Services,
  ids: readonly number[],
  change: (tx: RepositoryService, plays: readonly PlayState[]) => Promise<unknown>,
): Promise<readonly number[]> {
  return services.repository.transaction(async tx => {
    const read = async () => readPlays(tx, await tx.playsService.getPlaysByIds(ids));
    const before = await read();
    await change(tx, before);
    const now = new Map((await read()).map(play => [play.id, play]));

    const noted = new Map(
      (await tx.bggChangesService.getChanges('play')).map(each => [each.entryId, each]),
    );
    const username = await accountOf(services, tx);
    const toSend: number[] = [];
    for (const old of before) {
      const play = now.get(old.id);
      if (!play || !GameState.hasBggId(play.game)) continue;
      const texts = PlayTexts.of(old);
      const change = noted.get(play.id);
      const concernsBgg = change || play.bggPlayId || username !== null;
      if (dequal(texts, PlayTexts.of(play)) || !concernsBgg) continue;
      const told = change
        ? PlayChanges.toldOf(change, texts)
        : { told: play.bggPlayId ? [texts] : [], isHeard: true };
      const { sent = null, addedDate } = change?.data ?? {};
      const data = { ...told, sent, ...(addedDate && { addedDate }) };
      await tx.bggChangesService.note('play', play.id, { username, data });
      toSend.push(play.id);
    }
    return toSend;
  });
}
