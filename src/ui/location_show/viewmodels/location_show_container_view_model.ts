import type { App } from '#/app/app';
import { loadCurrentGameByGameState } from '#/commons/current_game';
import { PlaysCommons } from '#/extensions/plays_commons';
import { updateLocations } from '#/lists/locations';
import { updateAllPlays } from '#/lists/plays';
import type { PlayerGamesSort } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { AppState } from '#/store/app_state';
import {
  LoadCurrentLocationInfoGameAction,
  LoadCurrentLocationPlayRangeAction,
  LoadCurrentLocationPlaysAction,
  LoadCurrentLocationRangeDatesAction,
  UpdateCurrentLocationAction,
} from '#/store/current_location';
import { LoadCurrentPlayAction } from '#/store/current_play';
import { PlayerGamesSortPreferenceAction } from '#/store/preferences';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/** The page of one location. */
export const LocationShowContainerViewModel = {
  select: ({ currentLocation, preferences }: AppState) => ({
    ...currentLocation,
    playerGamesSort: preferences.playerGamesSort,
  }),

  operations(app: App) {
    const { store, repository, navigator } = app;
    const { statisticsService, gamesService, locationsService } = repository;
    const page = () => store.getState().currentLocation;
    let reloads = 0;

    async function reloadData(): Promise<void> {
      const reload = ++reloads;
      const { location, playRange } = page();
      const locationId = location?.id ?? null;
      // Without an id these would be the plays of all places.
      if (locationId === null) return;
      const isWanted = () =>
        reload === reloads && page().location?.id === locationId && page().playRange === playRange;

      const [start, end] = PlayRangeState.getDays(playRange);
      const rows = await statisticsService.getInfoGenericRepository({ start, end, locationId });
      const games = await gamesService.getGamesByIds([...new Set(rows.map(row => row.gameId))]);
      if (!isWanted()) return;
      const blocks = PlayRangeState.getRangeBlocks(playRange);
      const counted = rows.filter(({ noInStats }) => !noInStats);
      const { playerGamesSort } = store.getState().preferences;
      const infoGames = PlaysCommons.getInfoGamesByGeneric(games, rows, playerGamesSort);
      store.dispatch(LoadCurrentLocationRangeDatesAction(countByBlock(blocks, counted)));
      store.dispatch(LoadCurrentLocationInfoGameAction(infoGames));

      const newestFirst = rows.flatMap(({ id }) => id ?? []).reverse();
      await showPlays(app, newestFirst, isWanted, {
        shown: () => page().plays,
        show: LoadCurrentLocationPlaysAction,
      });
    }

    const updateLists = () => Promise.all([updateLocations(app), updateAllPlays(app)]);

    return {
      reloadData,

      changePeriod(playRange: PlayRangeState): Promise<void> {
        store.dispatch(LoadCurrentLocationPlayRangeAction(playRange));
        return reloadData();
      },

      changeGamesSort(order: PlayerGamesSort): void {
        store.dispatch(PlayerGamesSortPreferenceAction(order));
        const games = PlaysCommons.sortInfoGames(page().infoGames ?? [], order);
        store.dispatch(LoadCurrentLocationInfoGameAction(games));
      },

      async openPlay(play: PlayState): Promise<void> {
        store.dispatch(LoadCurrentPlayAction(play));
        await navigator.push('/play');
        await reloadData();
      },

      async openGame(game: GameState): Promise<void> {
        await loadCurrentGameByGameState(app, game);
        await navigator.push('/game');
        await reloadData();
      },

      async saveLocation(location: LocationState): Promise<void> {
        await locationsService.updateLocation(LocationState.toRepository(location));
        if (page().location?.id === location.id) {
          store.dispatch(UpdateCurrentLocationAction(location));
          await reloadData();
        }
        await updateLists();
      },

      /** The plays there stay. */
      async deleteLocation({ id }: LocationState): Promise<void> {
        await repository.transaction(async tx => {
          await tx.locationsService.deleteLocationFromPlays(id);
          await tx.locationsService.deleteLocationById(id);
        });
        await updateLists();
      },
    };
  },
};

export type LocationShowModel = ReturnType<typeof LocationShowContainerViewModel.select> &
  ReturnType<typeof LocationShowContainerViewModel.operations>;
