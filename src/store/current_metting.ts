/*
 * Keeps the page of one game night, with its plays and standings, and a flag for a play being
 * added. Opening a game night resets all of it, the flag included.
 */
import type { MettingState } from '#/models/metting_state';
import { type CompetitionPlays, unreadPlays } from '#/store/competition';
import { defineSlice } from '#/store/define_slice';

/** The game night's page. */
type CurrentMettingState = CompetitionPlays &
  Readonly<{
    metting: MettingState | null;
    /** Serves the dashboard as well. */
    isAddingPlay: boolean;
  }>;

const CurrentMettingState = {
  init: (): CurrentMettingState => ({ ...unreadPlays, metting: null, isAddingPlay: false }),
};

const slice = defineSlice(CurrentMettingState.init);

export const LoadCurrentMettingAction = slice.on(
  'LoadCurrentMettingAction',
  (_, metting: MettingState) => ({ ...CurrentMettingState.init(), metting }),
);
/** The game night as changed; what else the page shows stays. */
export const UpdateCurrentMettingAction = slice.set('UpdateCurrentMettingAction', 'metting');
/**
 * The payload has no isAddingPlay, so reading the plays does not disturb a play that is being
 * added.
 */
export const LoadPlaysCurrentMettingAction = slice.on(
  'LoadPlaysCurrentMettingAction',
  (state, read: CompetitionPlays) => ({
    ...state,
    ...read,
  }),
);
/**
 * Can be set with no game night open, as it touches no other field.
 */
export const AddingNewPlayCurrentMettingAction = slice.set(
  'AddingNewPlayCurrentMettingAction',
  'isAddingPlay',
);

export const currentMettingStateReducer = slice.reducer;
