import { now } from '#/extensions/date_time';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { StoredGame } from '#/models/game_state';
import { LeagueState } from '#/models/league_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import { defineSlice } from '#/store/define_slice';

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
      ended: false,
    }),
};

const slice = defineSlice(LeagueNewState.init);

export const ClearNewLeagueAction = slice.on('ClearNewLeagueAction', LeagueNewState.init);
export const NameNewLeagueAction = slice.set('NameNewLeagueAction', 'name');
export const LocationNewLeagueAction = slice.set('LocationNewLeagueAction', 'location');
export const GamesNewLeagueAction = slice.set('GamesNewLeagueAction', 'games');
export const PlayersNewLeagueAction = slice.set('PlayersNewLeagueAction', 'players');
export const NumberOfPlaysNewLeagueAction = slice.set(
  'NumberOfPlaysNewLeagueAction',
  'numberOfPlaysByGame',
);
export const LoadComplexGamesNewLeagueAction = slice.set(
  'LoadComplexGamesNewLeagueAction',
  'complexGames',
);
export const AddingNewLeagueAction = slice.set('AddingNewLeagueAction', 'isAddingPlay');

export const leaguessNewStateReducer = slice.reducer;
