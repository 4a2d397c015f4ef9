/*
 * Holds the leagues, null until they are loaded, beside the mark for completed ones, which a newly
 * loaded list leaves untouched.
 */
import type { LeagueState } from '#/models/league_state';
import { defineSlice } from '#/store/define_slice';

type LeaguesState = Readonly<{
  leagues: readonly LeagueState[] | null;
  /** The list shows completed leagues too. Saved. */
  completed: boolean;
}>;

const LeaguesState = {
  init: (): LeaguesState => ({ leagues: null, completed: true }),
};

const slice = defineSlice(LeaguesState.init);

export const LoadLeaguesAction = slice.set('LoadLeaguesAction', 'leagues');

export const leaguesStateReducer = slice.reducer;
