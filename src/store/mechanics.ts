import { createAction } from '@reduxjs/toolkit';
import type { BoardGamesForMechanic } from '#/models/bgg_board_game/board_games_for_mechanic';
import { sliceReducer } from '#/store/slice_reducer';

/** The games of the collection by mechanic. */
export type MechanicsState = Readonly<{
  /** null until BGG has told them. */
  mechanics: readonly BoardGamesForMechanic[] | null;
}>;

export const MechanicsState = {
  init: (): MechanicsState => ({ mechanics: null }),
};

export const LoadMechanicsAction =
  createAction<readonly BoardGamesForMechanic[]>('LoadMechanicsAction');

export const mechanicsStateReducer = sliceReducer(MechanicsState.init, slice =>
  slice.set(LoadMechanicsAction, 'mechanics'),
);
