import type { App } from '#/app/app';
import { updateMe } from '#/lists/players';
import { updateColletions } from '#/lists/plays';
import { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';

export const PlayerProfileViewModel = {
  select: ({ me, collectionBGG, dashboard }: AppState) => ({
    me,
    bggUsername: collectionBGG.username,
    countOwnedGames: dashboard.collection.countOwnedGames,
  }),

  reads: [updateMe, updateColletions],

  operations: (app: App) => ({
    async selectMePlayer(player: PlayerState) {
      const row = PlayerState.toRepository({ ...player, me: true });
      await app.repository.playersService.updatePlayer(row);
    },
  }),
};
