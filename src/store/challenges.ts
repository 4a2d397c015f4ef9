/*
 * Keeps the challenges next to four switches that choose among them by their progress. Each action
 * carries the new value of one field, so loading a list and turning a switch are independent of
 * each other.
 */
import type { ChallengeState } from '#/models/challenge_state';
import { defineSlice } from '#/store/define_slice';

type ChallengesState = Readonly<{
  challenges: readonly ChallengeState[] | null;
  /** Which challenges the list shows. Saved. */
  inProgress: boolean;
  /**
   * Saved as `pendingChallenges`. `savedDocument` maps each switch to such a key, so a field
   * renamed here must be renamed there too, while the key stays.
   */
  pending: boolean;
  completed: boolean;
  failed: boolean;
}>;

/**
 * All four switches start on, so none of the groups is left out until its switch is turned off.
 */
const ChallengesState = {
  init: (): ChallengesState => ({
    challenges: null,
    inProgress: true,
    pending: true,
    completed: true,
    failed: true,
  }),
};

const slice = defineSlice(ChallengesState.init);

export const LoadChallengesAction = slice.set('LoadChallengesAction', 'challenges');
export const LoadInProgressChallengesAction = slice.set(
  'LoadInProgressChallengesAction',
  'inProgress',
);
export const LoadPendingChallengesAction = slice.set('LoadPendingChallengesAction', 'pending');
export const LoadCompletedChallengesAction = slice.set(
  'LoadCompletedChallengesAction',
  'completed',
);
export const LoadFailedChallengesAction = slice.set('LoadFailedChallengesAction', 'failed');

export const challengesStateReducer = slice.reducer;
