import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { isStillWanted } from '#/extensions/still_wanted';
import { reading } from '#/lists/reading';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayerState } from '#/models/player_state';
import { PlayersModule } from '#/modules/players_module';
import {
  LoadCurrentInfoGameAction,
  LoadCurrentInfoPlayerAction,
  LoadCurrentLocationsAction,
  LoadCurrentPlayerHIndexAction,
  LoadCurrentPlayerPlaysAction,
  LoadCurrentPlayerRangeDatesAction,
  UpdateCurrentPlayerAction,
} from '#/store/current_player';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';
import { showPlays } from '#/ui/widgets/statistics/viewmodels/show_plays';

/** Both stop as soon as nobody waits for the answer. */
async function countPlays(app: App): Promise<void> {
  const isWanted = isStillWanted(app.store, 'plays of a player');
  await Promise.all([showSums(app, isWanted), listPlays(app, isWanted)]);
}

async function showSums(app: App, isWanted: () => boolean): Promise<void> {
  const { store } = app;
  const { currentPlayer, preferences } = store.getState();
  const { player, playRange } = currentPlayer;
  const { playerGamesSort } = preferences;
  const days = PlayRangeState.getDays(playRange);
  const info = await (player
    ? PlayersModule.getPlayerInfoExpanded(app, player, days, { isForStats: true, playerGamesSort })
    : PlayersModule.getAllPlayerInfoExpanded(app, days, { playerGamesSort }));
  if (!isWanted()) return;
  const rangeDates = countByBlock(playRange, info.rows, player);
  store.dispatch(LoadCurrentPlayerRangeDatesAction(rangeDates));
  store.dispatch(LoadCurrentInfoPlayerAction(info.infoPlayer));
  store.dispatch(LoadCurrentLocationsAction(info.locationIds));
  store.dispatch(LoadCurrentInfoGameAction(info.infoGames));
  store.dispatch(LoadCurrentPlayerHIndexAction(info.hIndex));
}

async function listPlays(app: App, isWanted: () => boolean): Promise<void> {
  const { store, repository } = app;
  const { playsService } = repository;
  const { player, playRange } = store.getState().currentPlayer;
  const [first, last] = PlayRangeState.getDays(playRange);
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

export const readPlayerPage = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  countPlays,
  ({ currentPlayer }) => [currentPlayer.playRange],
);

export const readPlayer = reading(['Player'], async (app: App) => {
  const { store, repository } = app;
  const { player } = store.getState().currentPlayer;
  if (!player) return;
  const row = await repository.playersService.getPlayerById(player.id);
  if (!row) return closeGone(app, '/player', player.id);
  const { countPlays, winner } = player;
  const stored = { ...PlayerState.fromRepository(row), countPlays, winner };
  store.dispatch(UpdateCurrentPlayerAction(stored));
});
