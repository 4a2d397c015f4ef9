import { createAction } from '@reduxjs/toolkit';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { ImageState } from '#/models/image_state';
import type { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import { sliceReducer } from '#/store/slice_reducer';

/** The league's page. */
export type CurrentLeagueState = Readonly<{
  league: LeagueState | null;
  /** null until they have been read. */
  plays: readonly PlayState[] | null;
  /** The standings. */
  players: readonly PlayerScore[];
  complexGames: readonly ComplexGameState[];
  images: readonly ImageState[];
}>;

export const CurrentLeagueState = {
  init: (): CurrentLeagueState => ({
    league: null,
    plays: null,
    players: [],
    complexGames: [],
    images: [],
  }),
};

export const LoadCurrentLeagueAction = createAction<LeagueState>('LoadCurrentLeagueAction');
/** The league as changed, with all that the page shows of it. */
export const UpdateCurrentLeagueAction = createAction<LeagueState>('UpdateCurrentLeagueAction');
export const LoadPlaysCurrentLeagueAction = createAction<readonly PlayState[]>(
  'LoadPlaysCurrentLeagueAction',
);
export const LoadPlayersCurrentLeagueAction = createAction<readonly PlayerScore[]>(
  'LoadPlayersCurrentLeagueAction',
);
export const LoadComplexGamesCurrentLeagueAction = createAction<readonly ComplexGameState[]>(
  'LoadComplexGamesCurrentLeagueAction',
);
export const LoadImagesCurrentLeagueAction = createAction<readonly ImageState[]>(
  'LoadImagesCurrentLeagueAction',
);

export const currentLeagueStateReducer = sliceReducer(CurrentLeagueState.init, slice =>
  slice
    .on(LoadCurrentLeagueAction, (_, league) => ({ ...CurrentLeagueState.init(), league }))
    .set(UpdateCurrentLeagueAction, 'league')
    .set(LoadPlaysCurrentLeagueAction, 'plays')
    .set(LoadPlayersCurrentLeagueAction, 'players')
    .set(LoadComplexGamesCurrentLeagueAction, 'complexGames')
    .set(LoadImagesCurrentLeagueAction, 'images'),
);
