import type { ComplexGameState } from '#/models/complex_game_state';
import type { ImageState } from '#/models/image_state';
import type { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import { defineSlice } from '#/store/define_slice';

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

const slice = defineSlice(CurrentLeagueState.init);

export const LoadCurrentLeagueAction = slice.on(
  'LoadCurrentLeagueAction',
  (_, league: LeagueState) => ({ ...CurrentLeagueState.init(), league }),
);
/** The league as changed, with all that the page shows of it. */
export const UpdateCurrentLeagueAction = slice.set('UpdateCurrentLeagueAction', 'league');
export const LoadPlaysCurrentLeagueAction = slice.set('LoadPlaysCurrentLeagueAction', 'plays');
export const LoadPlayersCurrentLeagueAction = slice.set(
  'LoadPlayersCurrentLeagueAction',
  'players',
);
export const LoadComplexGamesCurrentLeagueAction = slice.set(
  'LoadComplexGamesCurrentLeagueAction',
  'complexGames',
);
export const LoadImagesCurrentLeagueAction = slice.set('LoadImagesCurrentLeagueAction', 'images');

export const currentLeagueStateReducer = slice.reducer;
