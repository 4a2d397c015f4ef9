/*
 * Reads plays as full PlayState objects and changes them in the log first, on BGG afterwards. The
 * lists start as rows from playsService or mettingsService and go through the same joining step in
 * readPlays. Edits and deletions run in a transaction, and sending starts once that is over.
 * Nothing is cached here, so update reads the play again after its work.
 */
import type { PlayState } from '#/models/play_state';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { readPlay, readPlays } from '#/modules/read_plays';
import { repeatPlay, save, saveQrCode } from '#/modules/save_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { changePlays, noteDeletion } from '#/sync/change_plays';
import { startSendingChanges } from '#/sync/start_sending';

type Rows = Promise<readonly Stored<PlaysRepository>[]>;

/**
 * Takes the promise of the rows, so that a query can be passed straight on; if it fails, the error
 * reaches the caller. The list can be shorter than the rows, as readPlays leaves out plays without
 * a game.
 */
const read = async ({ repository }: Services, rows: Rows): Promise<PlayState[]> =>
  readPlays(repository, await rows);

/** Operations on logged plays, here and on BGG. Lists have the newest play first. */
export const PlaysModule = {
  getPlaysById: ({ repository }: Services, id: number) => readPlay(repository, id),

  getPlaysByIds: (services: Services, ids: readonly number[]) =>
    read(services, services.repository.playsService.getPlaysByIds(ids)),

  getAllPlays: (services: Services) =>
    read(services, services.repository.playsService.getAllPlays()),

  /** The plays of one day. */
  getPlays: (services: Services, day: string) =>
    read(services, services.repository.playsService.getPlays(day)),

  getPlaysByGame: (services: Services, gameId: number) =>
    read(services, services.repository.playsService.getPlaysByGame(gameId)),

  getPlaysByLeague: (services: Services, leagueId: number) =>
    read(services, services.repository.mettingsService.getPlaysByLeague(leagueId)),

  getPlaysByCampaign: (services: Services, campaignId: number) =>
    read(services, services.repository.mettingsService.getPlaysByCampaign(campaignId)),

  getPlaysByMetting: (services: Services, mettingId: number) =>
    read(services, services.repository.mettingsService.getPlaysByMetting(mettingId)),

  // The limit applies to the rows, before the join: if one of 9 has lost its game, 8 plays come
  // back.
  getLastPlays: (services: Services) =>
    read(services, services.repository.playsService.getLastPlays({ limit: 9 })),

  save,
  repeatPlay,
  saveQrCode,

  /**
   * Edits a stored play in one transaction, and gives it as it is then. BGG gets it afterwards, or
   * with a later upload.
   */
  async update(
    services: Services,
    { id }: Pick<PlayState, 'id'>,
    change: (tx: RepositoryService, play: PlayState) => Promise<unknown>,
    { isUploadedLater = false } = {},
  ): Promise<PlayState | null> {
    // With no play in the list, change is not called, and nothing is edited.
    const edit = async (tx: RepositoryService, [play]: readonly PlayState[]) => {
      if (play) await change(tx, play);
    };
    const toSend = await changePlays(services, [id], edit, { addsToBgg: true });
    // Not awaited, so the caller gets the stored play without waiting for BGG.
    if (!isUploadedLater && toSend.length > 0) startSendingChanges(services);
    return readPlay(services.repository, id);
  },

  /** Waits for BGG, and gives null when the play did not get there. */
  async updateAndFix(services: Services, { id }: Pick<PlayState, 'id'>): Promise<PlayState | null> {
    const { uploadAgain } = await import('#/sync/upload_play');
    // Any outcome but 'DONE' gives null, which does not mean that the play is gone from the log.
    return (await uploadAgain(services, id)) === 'DONE'
      ? PlaysModule.getPlaysById(services, id)
      : null;
  },

  async delete(services: Services, { id }: Pick<PlayState, 'id'>): Promise<void> {
    await services.repository.transaction(async tx => {
      // Comes first, while the play can still be looked up by its id. Sharing the transaction
      // keeps both steps together: if the deletion fails, the note of it is undone as well.
      await noteDeletion(services, tx, id);
      await tx.playsService.deletePlayById(id);
    });
    // A failed transaction throws before this line, so it starts no sending.
    startSendingChanges(services);
  },
};
