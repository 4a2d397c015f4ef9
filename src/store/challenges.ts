import type { ChallengeState } from '#/models/challenge_state';
import { defineSlice } from '#/store/define_slice';

type ChallengesState = Readonly<{
  challenges: readonly ChallengeState[];
  /** Until it has been read for the first time. */
  loading: boolean;
  /** Which challenges the list shows. Saved. */
  inProgress: boolean;
  pending: boolean;
  completed: boolean;
  failed: boolean;
}>;

const ChallengesState = {
  init: (): ChallengesState => ({
    challenges: [],
    loading: true,
    inProgress: true,
    pending: true,
    completed: true,
    failed: true,
  }),
};

const slice = defineSlice(ChallengesState.init);

export const LoadChallengesAction = slice.set('LoadChallengesAction', 'challenges');
export const LoadingChallengesAction = slice.set('LoadingChallengesAction', 'loading');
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
