import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { PlaysCommons } from '#/extensions/plays_commons';
import { isStillWanted } from '#/extensions/still_wanted';
import { reading } from '#/lists/reading';
import { LocationState } from '#/models/location_state';
import { PlayRangeState } from '#/models/play_range_state';
import { readGamesByIds } from '#/modules/collection';
import {
  LoadCurrentLocationInfoGameAction,
  LoadCurrentLocationPlaysAction,
  LoadCurrentLocationRangeDatesAction,
  UpdateCurrentLocationAction,
} from '#/store/current_location';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/** Counts the plays of the period there, and stops as soon as nobody waits for the answer. */
async function countPlays(app: App): Promise<void> {
  const { store, repository } = app;
  const { statisticsService } = repository;
  const isWanted = isStillWanted(store, 'plays at a location');
  const { location, playRange } = store.getState().currentLocation;
  const locationId = location?.id ?? null;
  // Without an id these would be the plays of all places.
  if (locationId === null) return;
  const [start, end] = PlayRangeState.getDays(playRange);
  const rows = await statisticsService.getInfoGenericRepository({ start, end, locationId });
  const games = await readGamesByIds(
    app,
    rows.map(({ gameId }) => gameId),
  );
  if (!isWanted()) return;
  const counted = rows.filter(({ noInStats }) => !noInStats);
  const { playerGamesSort } = store.getState().preferences;
  const infoGames = PlaysCommons.getInfoGamesByGeneric(games, rows, playerGamesSort);
  store.dispatch(LoadCurrentLocationRangeDatesAction(countByBlock(playRange, counted)));
  store.dispatch(LoadCurrentLocationInfoGameAction(infoGames));

  const newestFirst = rows.map(({ id }) => id).reverse();
  await showPlays(app, newestFirst, isWanted, {
    shown: () => store.getState().currentLocation.plays,
    show: LoadCurrentLocationPlaysAction,
  });
}

export const readLocationPage = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  countPlays,
  ({ currentLocation }) => [currentLocation.playRange],
);

export const readLocation = reading(['Location'], async (app: App) => {
  const { store, repository } = app;
  const { location } = store.getState().currentLocation;
  if (!location) return;
  const [row] = await repository.locationsService.getLocationsByIds([location.id]);
  if (!row) return closeGone(app, '/location', location.id);
  store.dispatch(UpdateCurrentLocationAction(LocationState.fromRepository(row)));
});
