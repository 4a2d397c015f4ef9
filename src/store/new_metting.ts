import { createAction } from '@reduxjs/toolkit';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import { MettingState } from '#/models/metting_state';
import type { PlayerState } from '#/models/player_state';
import type { MettingsRepository } from '#/models/repository/mettings_repository';
import { sliceReducer } from '#/store/slice_reducer';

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

export const ClearNewMettingAction =
  createAction<Pick<MettingsNewState, 'initialDate' | 'name'>>('ClearNewMettingAction');
export const NameNewMettingAction = createAction<string>('NameNewMettingAction');
export const LocationNewMettingAction = createAction<LocationState | null>(
  'LocationNewMettingAction',
);
export const GamesNewMettingAction = createAction<readonly StoredGame[]>('GamesNewMettingAction');
export const PlayersNewMettingAction =
  createAction<readonly PlayerState[]>('PlayersNewMettingAction');
export const LoadComplexGamesNewMettingAction = createAction<readonly ComplexGameState[]>(
  'LoadComplexGamesNewMettingAction',
);
export const AddingNewMettingAction = createAction<boolean>('AddingNewMettingAction');

export const mettingsNewStateReducer = sliceReducer(MettingsNewState.init, slice =>
  slice
    .on(ClearNewMettingAction, (_, start) => ({ ...MettingsNewState.init(), ...start }))
    .set(NameNewMettingAction, 'name')
    .set(LocationNewMettingAction, 'location')
    .set(GamesNewMettingAction, 'games')
    .set(PlayersNewMettingAction, 'players')
    .set(LoadComplexGamesNewMettingAction, 'complexGames')
    .set(AddingNewMettingAction, 'isAddingPlay'),
);
