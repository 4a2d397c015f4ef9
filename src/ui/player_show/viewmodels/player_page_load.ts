import type { App } from '#/app/app';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayersModule } from '#/modules/players_module';
import {
  LoadCurrentInfoGameAction,
  LoadCurrentInfoPlayerAction,
  LoadCurrentLocationsAction,
  LoadCurrentPlayerHIndexAction,
  LoadCurrentPlayerPlaysAction,
  LoadCurrentPlayerRangeDatesAction,
} from '#/store/current_player';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/** Counts the plays of the period for the page, and stops as soon as nobody waits for the answer. */
export async function loadPlayerPage(app: App, isWanted: () => boolean): Promise<void> {
  const { store, repository } = app;
  const { currentPlayer, preferences } = store.getState();
  const { player, playRange } = currentPlayer;
  const { playerGamesSort } = preferences;
  const days = PlayRangeState.getDays(playRange);

  const info = await (player
    ? PlayersModule.getPlayerInfoExpanded(app, player, days, { isForStats: true, playerGamesSort })
    : PlayersModule.getAllPlayerInfoExpanded(app, days, { playerGamesSort }));
  if (!isWanted()) return;
  // The chart of the whole log shows its last year.
  const rangeDates = countByBlock(PlayRangeState.getRangeBlocks(playRange), info.rows, player);
  store.dispatch(LoadCurrentPlayerRangeDatesAction(rangeDates));
  store.dispatch(LoadCurrentInfoPlayerAction(info.infoPlayer));
  store.dispatch(LoadCurrentLocationsAction(info.locationIds));
  store.dispatch(LoadCurrentInfoGameAction(info.infoGames));
  store.dispatch(LoadCurrentPlayerHIndexAction(info.hIndex));

  const { playsService } = repository;
  const [first, last] = days;
  const ids = player
    ? await playsService.getPlayIdsByPlayer(player.id, first, last)
    : await (first === null
        ? playsService.getAllPlayIds()
        : playsService.getPlayIdsByInterval(first, last));
  await showPlays(app, ids, isWanted, {
    shown: () => store.getState().currentPlayer.plays,
    show: LoadCurrentPlayerPlaysAction,
  });
}
