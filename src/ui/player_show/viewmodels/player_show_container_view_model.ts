import type { App } from '#/app/app';
import type { PlayerGamesSort } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { Days, PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { mergePlayers } from '#/modules/merge_players';
import { deletePlayer, savePlayer } from '#/modules/new_player';
import { PlaysModule } from '#/modules/plays_module';
import { savePictures } from '#/modules/save_pictures';
import type { AppState } from '#/store/app_state';
import { LoadCurrentPlayerPlayRangeAction } from '#/store/current_player';
import { PlayerGamesSortPreferenceAction } from '#/store/preferences';
import { openGame } from '#/ui/game_show/open_game';
import {
  findPlays,
  readPlayer,
  readPlayerPage,
} from '#/ui/player_show/viewmodels/player_page_load';
import { openPlay } from '#/ui/plays_show/open_play';

/** The page of one player, or of the plays of everybody when there is none. */
export const PlayerShowContainerViewModel = {
  select: ({ currentPlayer: { plays: _, ...page }, preferences }: AppState) => ({
    ...page,
    test: preferences.test,
    playerGamesSort: preferences.playerGamesSort,
  }),

  reads: [readPlayer],

  operations(app: App) {
    const { store, repository } = app;

    return {
      changePeriod: (playRange: PlayRangeState) =>
        store.dispatch(LoadCurrentPlayerPlayRangeAction(playRange)),

      changeGamesSort: (order: PlayerGamesSort) =>
        store.dispatch(PlayerGamesSortPreferenceAction(order)),

      readPlays: async (days: Days) => PlaysModule.getPlaysByIds(app, await findPlays(app, days)),

      openPlay: (play: PlayState) => openPlay(app, play),
      openGame: (game: GameState) => openGame(app, game),

      savePlayer: (player: PlayerState) => savePlayer(app, player),

      /** Without a photo, the initials stand for the player again. */
      async savePhoto({ id }: PlayerState, photo: Blob | null): Promise<void> {
        await savePictures(app, async write => {
          const name = photo && `player_${id}_${Date.now()}.jpg`;
          if (name) await write(photo, name);
          return (await repository.playersService.updatePlayerImage(id, name)) > 0;
        });
      },

      /** Two who have sat at one table are not the same person. */
      async canMerge(player: PlayerState, other: PlayerState): Promise<boolean> {
        if (player.id === other.id) return false;
        const { playsService } = repository;
        const plays = new Set(await playsService.getPlayIdsByPlayer(player.id, null, null));
        const others = await playsService.getPlayIdsByPlayer(other.id, null, null);
        return !others.some(id => plays.has(id));
      },

      /** By the id of the player, as the lists of players count them. */
      countPlays: () => repository.countsService.getPlaysByPlayer(),

      merge: (player: PlayerState, other: PlayerState) => mergePlayers(app, player, other),

      deletePlayer: ({ id }: PlayerState) => deletePlayer(app, id),
    };
  },
};

/** All that the page says of the chosen period. */
export const PlayerFiguresViewModel = {
  select: () => ({}),
  reads: [readPlayerPage],
  operations: () => ({}),
};

/** The list of the page's plays: only who shows it is drawn again when more of them come in. */
export const PlayerPlaysViewModel = {
  select: ({ currentPlayer }: AppState) => ({ plays: currentPlayer.plays }),
  operations: () => ({}),
};

export type PlayerShowModel = ReturnType<typeof PlayerShowContainerViewModel.select> &
  ReturnType<typeof PlayerShowContainerViewModel.operations>;
