import type { ComplexGameState } from '#/models/complex_game_state';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import { MettingState } from '#/models/metting_state';
import type { PlayerState } from '#/models/player_state';
import type { MettingsRepository } from '#/models/repository/mettings_repository';
import { defineSlice } from '#/store/define_slice';

/** The form of a new game night. */
export type MettingsNewState = Readonly<{
  name: string;
  initialDate: string | null;
  location: LocationState | null;
  games: readonly StoredGame[];
  players: readonly PlayerState[];
  complexGames: readonly ComplexGameState[];
  isAddingPlay: boolean;
}>;

export const MettingsNewState = {
  init: (): MettingsNewState => ({
    name: '',
    initialDate: null,
    location: null,
    games: [],
    players: [],
    complexGames: [],
    isAddingPlay: false,
  }),

  toRepository: ({
    name,
    initialDate,
    location,
    games,
    players,
  }: MettingsNewState): MettingsRepository =>
    MettingState.toRepository({
      id: null,
      name,
      initialDate,
      location,
      games,
      players,
      active: false,
      finished: false,
    }),
};

const slice = defineSlice(MettingsNewState.init);

export const ClearNewMettingAction = slice.on(
  'ClearNewMettingAction',
  (_, start: Pick<MettingsNewState, 'initialDate' | 'name'>) => ({
    ...MettingsNewState.init(),
    ...start,
  }),
);
export const NameNewMettingAction = slice.set('NameNewMettingAction', 'name');
export const LocationNewMettingAction = slice.set('LocationNewMettingAction', 'location');
export const GamesNewMettingAction = slice.set('GamesNewMettingAction', 'games');
export const PlayersNewMettingAction = slice.set('PlayersNewMettingAction', 'players');
export const LoadComplexGamesNewMettingAction = slice.set(
  'LoadComplexGamesNewMettingAction',
  'complexGames',
);
export const AddingNewMettingAction = slice.set('AddingNewMettingAction', 'isAddingPlay');

export const mettingsNewStateReducer = slice.reducer;
