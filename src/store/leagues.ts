import { createAction } from '@reduxjs/toolkit';
import type { LeagueState } from '#/models/league_state';
import { sliceReducer } from '#/store/slice_reducer';

export type LeaguesState = Readonly<{
  leagues: readonly LeagueState[];
  loading: boolean;
  /** The list shows completed leagues too. Saved. */
  completed: boolean;
}>;

export const LeaguesState = {
  init: (): LeaguesState => ({ leagues: [], loading: true, completed: true }),
};

export const LoadLeaguesAction = createAction<readonly LeagueState[]>('LoadLeaguesAction');
export const LoadingLeaguesAction = createAction<boolean>('LoadingLeaguesAction');

export const leaguesStateReducer = sliceReducer(LeaguesState.init, slice =>
  slice.set(LoadLeaguesAction, 'leagues').set(LoadingLeaguesAction, 'loading'),
);
