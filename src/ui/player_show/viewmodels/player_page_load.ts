/*
 * Loads the player page into the store in two readings: one for the figures and plays of the
 * period, one for the player's own row. The player and the period come from currentPlayer in the
 * store, and without a player the same steps cover the whole log. Figures and list are fetched
 * side by side and shown independently, so neither waits for the other.
 */
import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { reading } from '#/lists/reading';
import { type Days, PlayRangeState } from '#/models/play_range_state';
import { PlayerState } from '#/models/player_state';
import { PlayersModule } from '#/modules/players_module';
import {
  LoadCurrentInfoGameAction,
  LoadCurrentInfoPlayerAction,
  LoadCurrentLocationsAction,
  LoadCurrentPlayerHIndexAction,
  LoadCurrentPlayerLeftOutAction,
  LoadCurrentPlayerPlaysAction,
  LoadCurrentPlayerRangeDatesAction,
  UpdateCurrentPlayerAction,
} from '#/store/current_player';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/**
 * Both branches give the same shape, so the six actions are built alike. They are returned and not
 * dispatched here, which lets the caller show them together and leaves no moment with figures from
 * two periods.
 */
async function readSums(app: App) {
  const { player, playRange } = app.store.getState().currentPlayer;
  const days = PlayRangeState.getDays(playRange);
  const settings = { isForStats: true };
  const info = await (player
    ? PlayersModule.getPlayerInfoExpanded(app, player, days, settings)
    : PlayersModule.getAllPlayerInfoExpanded(app, days, settings));
  return [
    LoadCurrentPlayerRangeDatesAction(countByBlock(playRange, info.rows, player)),
    LoadCurrentInfoPlayerAction(info.infoPlayer),
    LoadCurrentPlayerLeftOutAction(info.leftOut),
    LoadCurrentLocationsAction(info.locationIds),
    LoadCurrentInfoGameAction(info.infoGames),
    LoadCurrentPlayerHIndexAction(info.hIndex),
  ] as const;
}

/** The ids of the page's plays, of some days or of the whole log. */
export function findPlays(
  { store, repository }: App,
  [first, last]: Days | readonly [null, null],
): Promise<readonly number[]> {
  // These ids include plays that the statistics leave out. A pair of nulls means no limit: for a
  // player it is passed on, while for everybody it selects the query without days.
  const { playsService } = repository;
  const { player } = store.getState().currentPlayer;
  if (player) return playsService.getPlayIdsByPlayer(player.id, first, last);
  return first === null
    ? playsService.getAllPlayIds()
    : playsService.getPlayIdsByInterval(first, last);
}

export const readPlayerPage = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (app: App, show, isWanted): Promise<void> => {
    const { playRange } = app.store.getState().currentPlayer;
    // Both calls read player and period from the store before their first await, so they work on
    // the same choice even if it changes meanwhile.
    await Promise.all([
      readSums(app).then(sums => show(...sums)),
      findPlays(app, PlayRangeState.getDays(playRange)).then(ids =>
        showPlays(app, ids, isWanted, {
          // Read from the store at each call, so it gives the plays that are there at that moment
          // and not those from the start.
          shown: () => app.store.getState().currentPlayer.plays,
          show: plays => show(LoadCurrentPlayerPlaysAction(plays)),
        }),
      ),
    ]);
  },
  ({ currentPlayer }) => [currentPlayer.playRange],
);

export const readPlayer = reading(['Player'], async (app: App, show) => {
  const { store, repository } = app;
  const { player } = store.getState().currentPlayer;
  if (!player) return;
  const row = await repository.playersService.getPlayerById(player.id);
  // The row has been deleted while the page was open, so the page is closed instead of showing a
  // player who is gone.
  if (!row) return closeGone(app, '/player', player.id);
  // These two are taken from the player in the store and laid over the stored row, so that
  // refreshing the name or photo does not lose them.
  const { countPlays, winner } = player;
  const stored = { ...PlayerState.fromRepository(row), countPlays, winner };
  show(UpdateCurrentPlayerAction(stored));
});
