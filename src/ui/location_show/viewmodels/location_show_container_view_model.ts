/*
 * Splits the location page into three view models over the same part of the store, so that each
 * can be read and redrawn by itself. The first has the page and its operations, the second only
 * names the read of the figures, and the third selects the plays. Changes go to the store or to
 * the shared modules.
 */
import type { App } from '#/app/app';
import type { PlayerGamesSort } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { Days, PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { deleteLocation, findNamesake, saveLocation } from '#/modules/locations';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import { LoadCurrentLocationPlayRangeAction } from '#/store/current_location';
import { PlayerGamesSortPreferenceAction } from '#/store/preferences';
import { openGame } from '#/ui/game_show/open_game';
import { readLocation, readLocationPage } from '#/ui/location_show/viewmodels/location_page_load';
import { openPlay } from '#/ui/plays_show/open_play';

/** The page of one location. */
export const LocationShowContainerViewModel = {
  // The plays are taken out by name, and the rest of the current location is passed on whole.
  select: ({ currentLocation: { plays: _, ...page }, preferences }: AppState) => ({
    ...page,
    playerGamesSort: preferences.playerGamesSort,
  }),

  reads: [readLocation],

  operations(app: App) {
    const { store, repository } = app;
    const { playsService } = repository;

    return {
      changePeriod: (playRange: PlayRangeState) =>
        store.dispatch(LoadCurrentLocationPlayRangeAction(playRange)),

      // The order is kept in the preferences and not with the location, so pages of other
      // locations show it too.
      changeGamesSort: (order: PlayerGamesSort) =>
        store.dispatch(PlayerGamesSortPreferenceAction(order)),

      // Looks up ids first and then the plays, for the days asked for and not for the chosen
      // period.
      async readPlays(days: Days): Promise<readonly PlayState[]> {
        const { location } = store.getState().currentLocation;
        // With no location, 0 is passed so that the query still has an id; without one it would
        // cover all places.
        const ids = await playsService.getPlayIdsByLocation(location?.id ?? 0, ...days);
        return PlaysModule.getPlaysByIds(app, ids);
      },

      openPlay: (play: PlayState) => openPlay(app, play),
      openGame: (game: GameState) => openGame(app, game),

      findNamesake: (location: LocationState) => findNamesake(app, location),
      saveLocation: (location: LocationState) => saveLocation(app, location),

      deleteLocation: ({ id }: LocationState) => deleteLocation(app, id),
    };
  },
};

/** All that the page says of the chosen period. */
export const LocationFiguresViewModel = {
  // Nothing is selected here, because the figures reach the page through the first view model.
  select: () => ({}),
  reads: [readLocationPage],
  operations: () => ({}),
};

/** The list of the page's plays: only who shows it is drawn again when more of them come in. */
export const LocationPlaysViewModel = {
  // It names no reads of its own: readLocationPage fills these plays along with the figures.
  select: ({ currentLocation }: AppState) => ({ plays: currentLocation.plays }),
  operations: () => ({}),
};

export type LocationShowModel = ReturnType<typeof LocationShowContainerViewModel.select> &
  ReturnType<typeof LocationShowContainerViewModel.operations>;
