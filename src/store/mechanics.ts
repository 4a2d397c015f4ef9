import type { BoardGamesForMechanic } from '#/models/bgg_board_game/board_games_for_mechanic';
import { defineSlice } from '#/store/define_slice';

/** The games of the collection by mechanic. */
type MechanicsState = Readonly<{
  /** null until BGG has told them. */
  mechanics: readonly BoardGamesForMechanic[] | null;
}>;

const MechanicsState = {
  init: (): MechanicsState => ({ mechanics: null }),
};

const slice = defineSlice(MechanicsState.init);

export const LoadMechanicsAction = slice.set('LoadMechanicsAction', 'mechanics');

export const mechanicsStateReducer = slice.reducer;
