/*
 * Keeps the page of one league together with its plays and what is worked out from them. Opening a
 * league puts the plays back to null, which means unread.
 */
import type { LeagueState } from '#/models/league_state';
import { type CompetitionPlays, unreadPlays } from '#/store/competition';
import { defineSlice } from '#/store/define_slice';

/** The league's page. */
type CurrentLeagueState = CompetitionPlays & Readonly<{ league: LeagueState | null }>;

const CurrentLeagueState = {
  init: (): CurrentLeagueState => ({ ...unreadPlays, league: null }),
};

const slice = defineSlice(CurrentLeagueState.init);

export const LoadCurrentLeagueAction = slice.on(
  'LoadCurrentLeagueAction',
  (_, league: LeagueState) => ({ ...CurrentLeagueState.init(), league }),
);
/** The league as changed; what else the page shows stays. */
export const UpdateCurrentLeagueAction = slice.set('UpdateCurrentLeagueAction', 'league');
/**
 * List, standings, weight classes and images are replaced in one step, so the page does not show
 * new plays beside old standings.
 */
export const LoadPlaysCurrentLeagueAction = slice.on(
  'LoadPlaysCurrentLeagueAction',
  (state, read: CompetitionPlays) => ({
    ...state,
    ...read,
  }),
);

export const currentLeagueStateReducer = slice.reducer;
