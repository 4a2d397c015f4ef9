import { createAction } from '@reduxjs/toolkit';
import type { BoardGamesForMechanic } from '#/models/bgg_board_game/board_games_for_mechanic';
import { sliceReducer } from '#/store/slice_reducer';

/** The games of the collection by mechanic, as they were last read. */
export type MechanicsState = Readonly<{
  mechanics: readonly BoardGamesForMechanic[];
}>;

export const MechanicsState = {
  init: (): MechanicsState => ({ mechanics: [] }),
};

export const LoadMechanicsAction =
  createAction<readonly BoardGamesForMechanic[]>('LoadMechanicsAction');

export const mechanicsStateReducer = sliceReducer(MechanicsState.init, slice =>
  slice.set(LoadMechanicsAction, 'mechanics'),
);
