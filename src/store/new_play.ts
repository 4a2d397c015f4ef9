/*
 * Holds the form of a play while it is being entered. `ClearNewPlayAction` begins it with whatever
 * is known at that point, and the other actions then change it. Most replace one field, but a
 * change of game also affects the expansions, and adding or removing an expansion works out a new
 * list from the current one.
 */
import { now } from '#/extensions/date_time';
import type { CampaignState } from '#/models/campaign_state';
import type { GameState, StoredGame } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { LocationState } from '#/models/location_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';
import { defineSlice } from '#/store/define_slice';
import { addExpansion, removeExpansion } from '#/store/expansions';

/** The form of a new play. */
export type PlaysNewState = Readonly<{
  dateTime: string;
  game: StoredGame | null;
  expansions: readonly GameState[];
  /** The leagues that need a play of the game. */
  leaguesForCurrentGame: readonly LeagueState[];
  metting: MettingState | null;
  campaign: CampaignState | null;
  league: LeagueState | null;
  location: LocationState | null;
  players: readonly PlayerState[];
  teams: readonly TeamState[];
  useTeams: boolean;
  isAddingPlay: boolean;
  /** It was begun before the application was closed: all that is in it was chosen. */
  isResumed: boolean;
  /** The place or the person from whose page it was opened. */
  openedFrom: Partial<Pick<MettingState, 'location' | 'players'>>;
}>;

export const PlaysNewState = {
  // The date is read anew on each call, so a form that is cleared later starts with the time of
  // clearing.
  init: (): PlaysNewState => ({
    dateTime: now(),
    game: null,
    expansions: [],
    leaguesForCurrentGame: [],
    metting: null,
    campaign: null,
    league: null,
    location: null,
    players: [],
    teams: [],
    useTeams: false,
    isAddingPlay: false,
    isResumed: false,
    openedFrom: {},
  }),
};

const slice = defineSlice(PlaysNewState.init);

/**
 * The caller has to state `game` and `metting`, even if they are null; any other field may be
 * given as well. Example: with { game, metting: null, useTeams: true } the form has that game and
 * uses teams, and the rest comes from `init`. A key that is present but undefined would still
 * overwrite its initial value.
 */
export const ClearNewPlayAction = slice.on(
  'ClearNewPlayAction',
  (_, start: Pick<PlaysNewState, 'game' | 'metting'> & Partial<PlaysNewState>) => ({
    ...PlaysNewState.init(),
    ...start,
  }),
);
export const DateTimeNewPlayAction = slice.set('DateTimeNewPlayAction', 'dateTime');
/**
 * The chosen expansions went with the previous game, so they are emptied, even when the same game
 * is chosen again. `leaguesForCurrentGame` stays as it is until its own action replaces it.
 */
export const GameNewPlayAction = slice.on('GameNewPlayAction', (state, game: StoredGame) => ({
  ...state,
  game,
  expansions: [],
}));
export const AddExpansionNewPlayAction = slice.on(
  'AddExpansionNewPlayAction',
  (state, game: GameState) => ({
    ...state,
    expansions: addExpansion(state.expansions, game),
  }),
);
export const RemoveExpansionNewPlayAction = slice.on(
  'RemoveExpansionNewPlayAction',
  (state, game: GameState) => ({
    ...state,
    expansions: removeExpansion(state.expansions, game),
  }),
);
export const LeaguesForCurrentGameNewPlayAction = slice.set(
  'LeaguesForCurrentGameNewPlayAction',
  'leaguesForCurrentGame',
);
export const LeagueNewPlayAction = slice.set('LeagueNewPlayAction', 'league');
/**
 * Only the choice is dropped. `leaguesForCurrentGame` remains, so another league can still be
 * picked from it.
 */
export const ClearLeagueNewPlayAction = slice.on('ClearLeagueNewPlayAction', state => ({
  ...state,
  league: null,
}));
export const LocationNewPlayAction = slice.set('LocationNewPlayAction', 'location');
export const PlayersNewPlayAction = slice.set('PlayersNewPlayAction', 'players');
export const TeamPlayersNewPlayAction = slice.set('TeamPlayersNewPlayAction', 'teams');
export const UseTeamPlayersNewPlayAction = slice.set('UseTeamPlayersNewPlayAction', 'useTeams');
export const AddingNewPlayAction = slice.set('AddingNewPlayAction', 'isAddingPlay');

export const playsNewStateReducer = slice.reducer;
