import { createAction } from '@reduxjs/toolkit';
import type { BoardGamesForMechanic } from '#/models/bgg_board_game/board_games_for_mechanic';
import { sliceReducer } from '#/store/slice_reducer';

/** The games of the collection by mechanic. */
export type MechanicsState = Readonly<{
  mechanics: readonly BoardGamesForMechanic[];
  loading: boolean;
}>;

export const MechanicsState = {
  init: (): MechanicsState => ({ mechanics: [], loading: false }),
};

export const LoadMechanicsAction =
  createAction<readonly BoardGamesForMechanic[]>('LoadMechanicsAction');
export const LoadingMechanicsAction = createAction<boolean>('LoadingMechanicsAction');

export const mechanicsStateReducer = sliceReducer(MechanicsState.init, slice =>
  slice.set(LoadMechanicsAction, 'mechanics').set(LoadingMechanicsAction, 'loading'),
);
