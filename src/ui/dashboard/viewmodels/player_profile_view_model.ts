import type { App } from '#/app/app';
import { updateMe } from '#/lists/players';
import { updateColletions } from '#/lists/plays';
import type { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';

export const PlayerProfileViewModel = {
  select: ({ me, collectionBGG, dashboard }: AppState) => ({
    me,
    bggUsername: collectionBGG.username,
    countOwnedGames: dashboard.collection.countOwnedGames,
  }),

  reads: [updateMe, updateColletions],

  operations: ({ repository }: App) => ({
    selectMePlayer: ({ id }: PlayerState) => repository.playersService.setMe(id),
  }),
};
