/*
 * Fills the current location in the store with two separate reads. One refreshes the location's
 * own row, the other brings the figures and plays of the chosen period. Both find the location in
 * the store, so it has to be there before they run, and both do nothing without it.
 */
import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { reading } from '#/lists/reading';
import { LocationState } from '#/models/location_state';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayersModule } from '#/modules/players_module';
import {
  LoadCurrentLocationInfoGameAction,
  LoadCurrentLocationLeftOutAction,
  LoadCurrentLocationPlaysAction,
  LoadCurrentLocationRangeDatesAction,
  UpdateCurrentLocationAction,
} from '#/store/current_location';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/** The plays of the period there, and what they add up to. */
export const readLocationPage = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (app: App, show, isWanted): Promise<void> => {
    const { store, repository } = app;
    const { location, playRange } = store.getState().currentLocation;
    const locationId = location?.id ?? null;
    // Without an id these would be the plays of all places.
    if (locationId === null) return;
    const [first, last] = PlayRangeState.getDays(playRange);
    // Neither query needs the other, so they run side by side. Only the figures are limited to
    // statistics; the ids also cover plays that are kept out of them.
    const [info, ids] = await Promise.all([
      PlayersModule.getAllPlayerInfoExpanded(app, [first, last], {
        isForStats: true,
        locationId,
      }),
      repository.playsService.getPlayIdsByLocation(locationId, first, last),
    ]);
    // The three figures come from the same result and are shown together, before the plays are
    // fetched, so they need not wait for a long list.
    show(
      LoadCurrentLocationRangeDatesAction(countByBlock(playRange, info.rows)),
      LoadCurrentLocationInfoGameAction(info.infoGames),
      LoadCurrentLocationLeftOutAction(info.leftOut),
    );
    await showPlays(app, ids, isWanted, {
      shown: () => store.getState().currentLocation.plays,
      show: plays => show(LoadCurrentLocationPlaysAction(plays)),
    });
  },
  ({ currentLocation }) => [currentLocation.playRange],
);

export const readLocation = reading(['Location'], async (app: App, show) => {
  const { store, repository } = app;
  const { location } = store.getState().currentLocation;
  if (!location) return;
  const [row] = await repository.locationsService.getLocationsByIds([location.id]);
  // The row can have been deleted while its page was open. Then the page is closed and the store
  // keeps what it had.
  if (!row) return closeGone(app, '/location', location.id);
  show(UpdateCurrentLocationAction(LocationState.fromRepository(row)));
});
