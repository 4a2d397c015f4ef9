import { createAction } from '@reduxjs/toolkit';
import { now } from '#/extensions/date_time';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { StoredGame } from '#/models/game_state';
import { LeagueState } from '#/models/league_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import { sliceReducer } from '#/store/slice_reducer';

/** The form of a new league. */
export type LeagueNewState = Readonly<{
  name: string;
  createdDate: string;
  location: LocationState | null;
  games: readonly StoredGame[];
  players: readonly PlayerState[];
  numberOfPlaysByGame: number;
  complexGames: readonly ComplexGameState[];
  isAddingPlay: boolean;
}>;

export const LeagueNewState = {
  init: (): LeagueNewState => ({
    name: '',
    createdDate: now(),
    location: null,
    games: [],
    players: [],
    numberOfPlaysByGame: 1,
    complexGames: [],
    isAddingPlay: false,
  }),

  toRepository: ({
    name,
    createdDate,
    location,
    games,
    players,
    numberOfPlaysByGame,
  }: LeagueNewState): LeagueRepository =>
    LeagueState.toRepository({
      id: null,
      name,
      createdDate,
      location,
      games,
      players,
      numberOfPlaysByGame,
      completed: false,
      percentage: null,
    }),
};

export const ClearNewLeagueAction = createAction('ClearNewLeagueAction');
export const NameNewLeagueAction = createAction<string>('NameNewLeagueAction');
export const LocationNewLeagueAction = createAction<LocationState | null>(
  'LocationNewLeagueAction',
);
export const GamesNewLeagueAction = createAction<readonly StoredGame[]>('GamesNewLeagueAction');
export const PlayersNewLeagueAction =
  createAction<readonly PlayerState[]>('PlayersNewLeagueAction');
export const NumberOfPlaysNewLeagueAction = createAction<number>('NumberOfPlaysNewLeagueAction');
export const LoadComplexGamesNewLeagueAction = createAction<readonly ComplexGameState[]>(
  'LoadComplexGamesNewLeagueAction',
);
export const AddingNewLeagueAction = createAction<boolean>('AddingNewLeagueAction');

export const leaguessNewStateReducer = sliceReducer(LeagueNewState.init, slice =>
  slice
    .on(ClearNewLeagueAction, LeagueNewState.init)
    .set(NameNewLeagueAction, 'name')
    .set(LocationNewLeagueAction, 'location')
    .set(GamesNewLeagueAction, 'games')
    .set(PlayersNewLeagueAction, 'players')
    .set(NumberOfPlaysNewLeagueAction, 'numberOfPlaysByGame')
    .set(LoadComplexGamesNewLeagueAction, 'complexGames')
    .set(AddingNewLeagueAction, 'isAddingPlay'),
);
