import type { App } from '#/app/app';
import { loadCurrentGameByGameState } from '#/commons/current_game';
import { PlaysCommons } from '#/extensions/plays_commons';
import { updatePlayers } from '#/lists/players';
import { updateAllPlays } from '#/lists/plays';
import type { PlayerGamesSort } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import type { AppState } from '#/store/app_state';
import { LoadCurrentPlayAction } from '#/store/current_play';
import {
  LoadCurrentInfoGameAction,
  LoadCurrentPlayerPlayRangeAction,
  RestoreCurrentPlayerAction,
} from '#/store/current_player';
import { PlayerGamesSortPreferenceAction } from '#/store/preferences';
import { loadPlayerPage } from '#/ui/player_show/viewmodels/player_page_load';

/** The page of one player, or of the plays of everybody when there is none. */
export const PlayerShowContainerViewModel = {
  select: ({ currentPlayer, preferences }: AppState) => ({
    ...currentPlayer,
    test: preferences.test,
    playerGamesSort: preferences.playerGamesSort,
  }),

  operations(app: App) {
    const { store, repository, navigator, files } = app;
    const page = () => store.getState().currentPlayer;
    let reloads = 0;

    async function reloadData(): Promise<void> {
      const reload = ++reloads;
      const { player, playRange } = page();
      const isWanted = () =>
        reload === reloads && page().player?.id === player?.id && page().playRange === playRange;
      await loadPlayerPage(app, isWanted);
    }

    /** From there the user may get to the page of another player, and comes back to this one. */
    async function open(route: '/play' | '/game'): Promise<void> {
      const left = page();
      await navigator.push(route);
      if (page().player?.id !== left.player?.id) store.dispatch(RestoreCurrentPlayerAction(left));
      await reloadData();
    }

    const updateLists = () => Promise.all([updatePlayers(app), updateAllPlays(app)]);

    async function showChanged(id: number): Promise<void> {
      const row = await repository.playersService.getPlayerById(id);
      if (row && page().player?.id === id) {
        const player = PlayerState.fromRepository(row);
        store.dispatch(RestoreCurrentPlayerAction({ ...page(), player }));
        await reloadData();
      }
      await updateLists();
    }

    return {
      reloadData,

      changePeriod(playRange: PlayRangeState): Promise<void> {
        store.dispatch(LoadCurrentPlayerPlayRangeAction(playRange));
        return reloadData();
      },

      changeGamesSort(order: PlayerGamesSort): void {
        store.dispatch(PlayerGamesSortPreferenceAction(order));
        const games = PlaysCommons.sortInfoGames(page().infoGames, order);
        store.dispatch(LoadCurrentInfoGameAction(games));
      },

      openPlay(play: PlayState): Promise<void> {
        store.dispatch(LoadCurrentPlayAction(play));
        return open('/play');
      },

      async openGame(game: GameState): Promise<void> {
        await loadCurrentGameByGameState(app, game);
        await open('/game');
      },

      async savePlayer(player: PlayerState): Promise<void> {
        await repository.playersService.updatePlayer(PlayerState.toRepository(player));
        await showChanged(player.id);
      },

      /** Without a photo, the initials stand for the player again. */
      async savePhoto({ id, image }: PlayerState, photo: Blob | null): Promise<void> {
        const name = photo && `player_${id}_${Date.now()}.jpg`;
        if (name) await files.copyToAppDirectory(photo, name);
        await repository.playersService.updatePlayerImage(id, name);
        await showChanged(id);
        if (image) await files.deleteImage(image);
      },

      /** Two who have sat at one table are not the same person. */
      async canMerge(player: PlayerState, other: PlayerState): Promise<boolean> {
        if (player.id === other.id) return false;
        const { playsService } = repository;
        const plays = new Set(await playsService.getPlayIdsByPlayer(player.id, null, null));
        const others = await playsService.getPlayIdsByPlayer(other.id, null, null);
        return !others.some(id => plays.has(id));
      },

      async merge(player: PlayerState, other: PlayerState): Promise<void> {
        await repository.playersService.mergePlayers(other.id, player.id);
        await showChanged(player.id);
      },

      /** The player's plays stay, with everybody else. */
      async deletePlayer({ id }: PlayerState): Promise<void> {
        await repository.transaction(async ({ playsService, playersService }) => {
          await playsService.deletePlayersPlaysByPlayerId(id);
          await playersService.deletePlayerById(id);
        });
        await updateLists();
      },
    };
  },
};

export type PlayerShowModel = ReturnType<typeof PlayerShowContainerViewModel.select> &
  ReturnType<typeof PlayerShowContainerViewModel.operations>;
