import { createAction } from '@reduxjs/toolkit';
import type { ChallengeState } from '#/models/challenge_state';
import { sliceReducer } from '#/store/slice_reducer';

export type ChallengesState = Readonly<{
  challenges: readonly ChallengeState[];
  /** Until it has been read for the first time. */
  loading: boolean;
  /** Which challenges the list shows. Saved. */
  inProgress: boolean;
  pending: boolean;
  completed: boolean;
  failed: boolean;
}>;

export const ChallengesState = {
  init: (): ChallengesState => ({
    challenges: [],
    loading: true,
    inProgress: true,
    pending: true,
    completed: true,
    failed: true,
  }),
};

export const LoadChallengesAction = createAction<readonly ChallengeState[]>('LoadChallengesAction');
export const LoadingChallengesAction = createAction<boolean>('LoadingChallengesAction');
export const LoadInProgressChallengesAction = createAction<boolean>(
  'LoadInProgressChallengesAction',
);
export const LoadPendingChallengesAction = createAction<boolean>('LoadPendingChallengesAction');
export const LoadCompletedChallengesAction = createAction<boolean>('LoadCompletedChallengesAction');
export const LoadFailedChallengesAction = createAction<boolean>('LoadFailedChallengesAction');

export const challengesStateReducer = sliceReducer(ChallengesState.init, slice =>
  slice
    .set(LoadChallengesAction, 'challenges')
    .set(LoadingChallengesAction, 'loading')
    .set(LoadInProgressChallengesAction, 'inProgress')
    .set(LoadPendingChallengesAction, 'pending')
    .set(LoadCompletedChallengesAction, 'completed')
    .set(LoadFailedChallengesAction, 'failed'),
);
