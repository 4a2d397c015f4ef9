import { dequal } from 'dequal';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { accountOf, ownerOf } from '#/sync/accounts';
import { versionOf } from '#/sync/local_version';
import { startSendingChanges } from '#/sync/start_sending';

/** The data of a play that BGG does not have at all. */
export const unsent = { base: [], unanswered: 0 } as const;

/** The data of a play that BGG has, if nothing was noted of it so far. */
export const assumed = (play: PlayState) => ({
  base: [PlayTexts.of(play)],
  unanswered: 0,
  isAssumed: true,
});

/**
 * For the transaction that stores a new play. While nobody is signed in, it waits for the account from which
 * the log came; before there is one, for the upload of all.
 */
export async function noteNewPlay(
  services: Services,
  tx: RepositoryService,
  id: number,
): Promise<void> {
  const username = await accountOf(services, tx);
  if (username === null) return;
  await tx.bggChangesService.note('play', id, { username, data: unsent });
}

/** A play that was deleted on BGG can only be added there as a new one, without its old id. */
export async function noteAsMissing(
  tx: RepositoryService,
  plays: readonly Pick<PlayState, 'id' | 'bggPlayId'>[],
  username: string,
): Promise<void> {
  for (const { id, bggPlayId } of plays) {
    const noted = bggPlayId ? null : await tx.bggChangesService.getChange('play', id);
    await tx.playsService.updatePlayBggId(id, null);
    await tx.bggChangesService.note('play', id, { username, data: noted?.data ?? unsent });
  }
}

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
  // BGG keeps a play that is here twice as long as one of them is left.
  const isLast = bggPlayId && (await playsService.getPlaysByBggId(bggPlayId)).length === 1;
  if (isLast) {
    const { addedDate } = change?.data ?? {};
    await bggChangesService.note('deletedPlay', bggPlayId, {
      username: change?.username ?? (await ownerOf(services, tx, play)),
      data: {
        gameId: (await gamesService.getGameById(play.gameId))?.bggId ?? null,
        ...(addedDate && { addedDate }),
      },
    });
  }
  // A play that is on its way to BGG will have to be found there.
  if (bggPlayId || !change?.data.base.length) await bggChangesService.forget('play', id);
}

/**
 * Changes stored plays, and notes what of it concerns BGG. Without an `edit`, all that BGG can have is noted as it is.
 * Plays that BGG neither has nor is to get stay here, unless the edit `addsToBgg`: nobody publishes plays by deleting a
 * player whom they name. Gives the ids of the plays to send.
 */
export function changePlays(
  services: Services,
  ids: readonly number[],
  edit?: (tx: RepositoryService, plays: readonly PlayState[]) => Promise<unknown>,
  { addsToBgg = false } = {},
): Promise<readonly number[]> {
  return services.repository.transaction(async tx => {
    const read = async () => readPlays(tx, await tx.playsService.getPlaysByIds(ids));
    const before = await read();
    await edit?.(tx, before);
    const now = new Map((await read()).map(play => [play.id, play]));
    const noted = await tx.bggChangesService.getChanges('play', ids);
    const toSend: Pick<BggChange<'play'>, 'entryId' | 'username' | 'data'>[] = [];
    for (const old of before) {
      const play = now.get(old.id);
      if (!play || !GameState.hasBggId(play.game)) continue;
      const change = noted.get(play.id);
      const data = change?.data ?? (play.bggPlayId ? assumed(old) : unsent);
      const username = change?.username ?? (await ownerOf(services, tx, play));
      const isSame = dequal(versionOf(old, data.base), versionOf(play, data.base));
      const isForNobody = !change && !play.bggPlayId && (!addsToBgg || username === null);
      if (edit && (isSame || isForNobody)) continue;
      toSend.push({ entryId: play.id, username, data });
    }
    await tx.bggChangesService.noteEach('play', toSend);
    return toSend.map(({ entryId }) => entryId);
  });
}

/**
 * For the transaction that merges two people or places, or deletes one, which is 0 then. The plays on BGG name the same
 * one as before, so BGG need not be told of it.
 */
export async function replaceInHistory(
  { bggChangesService }: RepositoryService,
  plays: readonly number[],
  kind: 'person' | 'place',
  id: number,
  survivorId: number,
): Promise<void> {
  const replace = (name: string, value: unknown) =>
    name === kind && value === id ? survivorId : value;
  const changes = [...(await bggChangesService.getChanges('play', plays)).values()];
  await bggChangesService.setEachData(
    changes.map(change => ({ ...change, data: JSON.parse(JSON.stringify(change.data), replace) })),
  );
}

/** Deletes a player or a place. BGG gets the plays that it has without them. */
export async function deleteFromPlays(
  services: Services,
  kind: 'person' | 'place',
  id: number,
): Promise<void> {
  const toSend = await services.repository.transaction(async tx => {
    const { playsService } = tx;
    const isPerson = kind === 'person';
    const plays = isPerson
      ? await playsService.getPlayIdsByPlayer(id, null, null)
      : await playsService.getPlayIdsByLocation(id, null, null);
    const remove = ({ locationsService, playersService }: RepositoryService) =>
      isPerson ? playersService.deletePlayerById(id) : locationsService.deleteLocationById(id);
    const changed = await changePlays({ ...services, repository: tx }, plays, remove);
    // The next new one may get the same id.
    await replaceInHistory(tx, plays, kind, id, 0);
    return changed;
  });
  if (toSend.length > 0) startSendingChanges(services);
}
