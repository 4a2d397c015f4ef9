import { createAction } from '@reduxjs/toolkit';
import { now } from '#/extensions/date_time';
import type { CampaignState } from '#/models/campaign_state';
import type { GameState, StoredGame } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { LocationState } from '#/models/location_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';
import { addExpansion, removeExpansion } from '#/store/expansions';
import { sliceReducer } from '#/store/slice_reducer';

/** The form of a new play. */
export type PlaysNewState = Readonly<{
  dateTime: string;
  game: StoredGame | null;
  expansions: readonly GameState[];
  /** Earlier plays of the game, which tell how many each league still needs. */
  plays: readonly PlayState[];
  /** The running leagues in which the game is played. */
  leaguesForCurrentGame: readonly LeagueState[];
  metting: MettingState | null;
  campaign: CampaignState | null;
  league: LeagueState | null;
  location: LocationState | null;
  players: readonly PlayerState[];
  teams: readonly TeamState[];
  useTeams: boolean;
  isAddingPlay: boolean;
}>;

export const PlaysNewState = {
  init: (): PlaysNewState => ({
    dateTime: now(),
    game: null,
    expansions: [],
    plays: [],
    leaguesForCurrentGame: [],
    metting: null,
    campaign: null,
    league: null,
    location: null,
    players: [],
    teams: [],
    useTeams: false,
    isAddingPlay: false,
  }),
};

export const ClearNewPlayAction =
  createAction<Pick<PlaysNewState, 'game' | 'metting'>>('ClearNewPlayAction');
export const DateTimeNewPlayAction = createAction<string>('DateTimeNewPlayAction');
export const GameNewPlayAction = createAction<StoredGame>('GameNewPlayAction');
export const AddExpansionNewPlayAction = createAction<GameState>('AddExpansionNewPlayAction');
export const RemoveExpansionNewPlayAction = createAction<GameState>('RemoveExpansionNewPlayAction');
export const LoadPlaysInNewPlayAction = createAction<readonly PlayState[]>(
  'LoadPlaysInNewPlayAction',
);
export const LeaguesForCurrentGameNewPlayAction = createAction<readonly LeagueState[]>(
  'LeaguesForCurrentGameNewPlayAction',
);
export const LeagueNewPlayAction = createAction<LeagueState>('LeagueNewPlayAction');
export const ClearLeagueNewPlayAction = createAction('ClearLeagueNewPlayAction');
export const LocationNewPlayAction = createAction<LocationState | null>('LocationNewPlayAction');
export const PlayersNewPlayAction = createAction<readonly PlayerState[]>('PlayersNewPlayAction');
export const TeamPlayersNewPlayAction = createAction<readonly TeamState[]>(
  'TeamPlayersNewPlayAction',
);
export const UseTeamPlayersNewPlayAction = createAction<boolean>('UseTeamPlayersNewPlayAction');
export const AddingNewPlayAction = createAction<boolean>('AddingNewPlayAction');

export const playsNewStateReducer = sliceReducer(PlaysNewState.init, slice =>
  slice
    .on(ClearNewPlayAction, (_, start) => ({ ...PlaysNewState.init(), ...start }))
    .set(DateTimeNewPlayAction, 'dateTime')
    .on(GameNewPlayAction, (state, game) => ({ ...state, game, expansions: [] }))
    .on(AddExpansionNewPlayAction, (state, game) => ({
      ...state,
      expansions: addExpansion(state.expansions, game),
    }))
    .on(RemoveExpansionNewPlayAction, (state, game) => ({
      ...state,
      expansions: removeExpansion(state.expansions, game),
    }))
    .set(LoadPlaysInNewPlayAction, 'plays')
    .set(LeaguesForCurrentGameNewPlayAction, 'leaguesForCurrentGame')
    .set(LeagueNewPlayAction, 'league')
    .on(ClearLeagueNewPlayAction, state => ({ ...state, league: null }))
    .set(LocationNewPlayAction, 'location')
    .set(PlayersNewPlayAction, 'players')
    .set(TeamPlayersNewPlayAction, 'teams')
    .set(UseTeamPlayersNewPlayAction, 'useTeams')
    .set(AddingNewPlayAction, 'isAddingPlay'),
);
