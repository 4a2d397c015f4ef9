/*
 * Provides the owner's profile for the dashboard and decides whether the user has to be asked who
 * the owner is.
 */
import type { App } from '#/app/app';
import { updateMe } from '#/lists/players';
import { updateColletions } from '#/lists/plays';
import type { PlayerState } from '#/models/player_state';
import { isSameUser } from '#/models/same_user';
import { getBGGUser } from '#/modules/bgg_user';
import type { AppState } from '#/store/app_state';

export const PlayerProfileViewModel = {
  select: ({ me, collectionBGG, dashboard }: AppState) => ({
    me,
    bggUsername: collectionBGG.username,
    countOwnedGames: dashboard.collection.countOwnedGames,
  }),

  reads: [updateMe, updateColletions],

  // This writes to the repository alone; the me that is selected above follows when updateMe reads
  // again.
  operations: ({ repository }: App) => ({
    selectMePlayer: ({ id }: PlayerState) => repository.playersService.setMe(id),
  }),
};

/** An import that is not completed yet finds out by itself who the owner of the account is. */
export async function hasToAskForMe(app: App): Promise<boolean> {
  // A known owner settles it before any import is looked up.
  if (await app.repository.playersService.getPlayerMe()) return false;
  const username = await app.repository.bggNotesService.getUnfinishedImport();
  // Only an unfinished import of the current account holds the question back, as one for another
  // user would not find this owner.
  return !isSameUser(username, getBGGUser(app)?.username);
}
