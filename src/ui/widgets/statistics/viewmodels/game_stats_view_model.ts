/*
 * Makes two view models from one factory, for a game's own page and for the page of a play. They
 * differ in where the game and its statistics lie in the state, and in the action that carries new
 * statistics. A read finds the game through `pageOf` and hands its result to `show` as an action;
 * `select` then takes the statistics from the state.
 */
import type { UnknownAction } from 'redux';
import type { App } from '#/app/app';
import type { ViewModel } from '#/app/view_model';
import { readGameStats } from '#/lists/game_stats';
import { reading } from '#/lists/reading';
import type { GameState } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import type { PlayerState } from '#/models/player_state';
import { isStored } from '#/modules/stored_game';
import type { AppState } from '#/store/app_state';
import { LoadCurrentGameStatsAction } from '#/store/current_game';
import { LoadCurrentPlayStatsAction } from '#/store/current_play';

type Page = Readonly<{ game: GameState | null; stats: GameStats | null }>;

/**
 * Both arguments must concern the same part of the state, or `select` would miss what the read
 * delivers.
 */
const viewModelOf = (
  pageOf: (state: AppState) => Page,
  toAction: (stats: GameStats) => UnknownAction,
) =>
  ({
    select: state => ({ stats: pageOf(state).stats }),

    reads: [
      reading(
        ['Plays', 'PlayersPlays', 'Player', 'CustomField', 'CustomData'],
        async (app: App, show) => {
          // Looked up when the read runs, so it is the game of that moment. If `isStored` rejects
          // it, nothing is read or shown.
          const { game } = pageOf(app.store.getState());
          if (isStored(game)) show(toAction(await readGameStats(app, game)));
        },
        state => [pageOf(state).game?.id],
      ),
    ],

    operations: ({ navigator }) => ({
      openPlayer: (player: PlayerState) => void navigator.push('/player', player),
    }),
  }) satisfies ViewModel<object, object>;

/** The statistics of the game whose page shows them. */
export const GameStatsViewModel = viewModelOf(
  ({ currentGame }) => ({
    game: currentGame.currentGame,
    stats: currentGame.stats,
  }),
  LoadCurrentGameStatsAction,
);

/** The statistics of the game that was played, on the page of a play. */
export const PlayStatsViewModel = viewModelOf(
  ({ currentPlay }) => ({
    game: currentPlay.play?.game ?? null,
    stats: currentPlay.stats,
  }),
  LoadCurrentPlayStatsAction,
);
