import { GameState } from '#/models/game_state';
import { PlayChanges } from '#/models/play_changes';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import { getBGGUser } from '#/modules/bgg_user';
import { readPlay, readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { accountOf } from '#/modules/settle';
import type { RepositoryService } from '#/services/repositories/repository_service';

/** For the transaction that stores a new play. Without an account it waits for the upload of all. */
export async function noteNewPlay(
  services: Services,
  tx: RepositoryService,
  id: number,
): Promise<void> {
  const user = getBGGUser(services);
  if (!user) return;
  const { username } = user;
  await tx.bggChangesService.note('play', id, { username, data: { changes: null, sent: null } });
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
    const noted = await tx.bggChangesService.getChange('play', id);
    const isOnBgg = play.bggPlayId && !isNew && noted?.data.changes !== null;
    await tx.bggChangesService.note('play', id, {
      username: await accountOf(services, tx),
      data: {
        changes: isOnBgg ? PlayChanges.everything(PlayTexts.of(play)) : null,
        sent: noted?.data.sent ?? null,
      },
    });
    return true;
  });

/** For the transaction that deletes a play, before it does so. */
export async function noteDeletion(
  services: Services,
  tx: RepositoryService,
  id: number,
): Promise<void> {
  const { bggChangesService, playsService } = tx;
  const bggPlayId = (await playsService.getPlayById(id))?.bggPlayId;
  if (bggPlayId) {
    const username = await accountOf(services, tx);
    await bggChangesService.note('deletedPlay', bggPlayId, { username, data: null });
  }
  // A play that is on its way to BGG will have to be found there.
  const change = await bggChangesService.getChange('play', id);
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
      const changes = PlayChanges.between(PlayTexts.of(old), PlayTexts.of(play));
      const change = noted.get(play.id)?.data;
      const concernsBgg = change || play.bggPlayId || getBGGUser(services);
      if (PlayChanges.isEmpty(changes) || !concernsBgg) continue;
      const isWhole = change ? change.changes === null : !play.bggPlayId;
      await tx.bggChangesService.note('play', play.id, {
        username,
        data: {
          changes: isWhole ? null : PlayChanges.join(change?.changes ?? PlayChanges.none, changes),
          sent: change?.sent ?? null,
        },
      });
      toSend.push(play.id);
    }
    return toSend;
  });
}
