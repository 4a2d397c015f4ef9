/*
 * Keeps the page of one play with the things it belongs to, its scoring, images, expansions and
 * extra data. Opening a play clears everything, and the parts are then loaded one field at a time.
 * What the play belongs to is held twice, as an id in the play and as a loaded object beside it,
 * so the actions that remove a link change both.
 */
import type { CampaignState } from '#/models/campaign_state';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { FinalScoringCategoryState, FinalScoringState } from '#/models/final_scoring_state';
import type { GameState } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import type { ImageState } from '#/models/image_state';
import type { LeagueState } from '#/models/league_state';
import type { MettingState } from '#/models/metting_state';
import type { MiniApp } from '#/models/miniapps/mini_app';
import type { PlayState } from '#/models/play_state';
import type { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { defineSlice } from '#/store/define_slice';
import { addExpansion, removeExpansion } from '#/store/expansions';

/** The play's page. */
export type CurrentPlayState = Readonly<{
  play: PlayState | null;
  metting: MettingState | null;
  league: LeagueState | null;
  campaign: CampaignState | null;
  /** The running leagues and campaigns that the play could belong to. */
  leaguesForThisPlay: readonly LeagueState[];
  /**
   * Empty from the start, so an empty list can mean that none fits or that none has been loaded.
   */
  campaignsForThisPlay: readonly CampaignState[];
  finalScoringCategories: readonly FinalScoringCategoryState[];
  finalScorings: readonly FinalScoringState[];
  images: readonly ImageState[];
  expansions: readonly GameState[];
  extraDataForPlay: readonly CustomExtraDataState[];
  extraDataForPlayer: readonly CustomExtraDataState[];
  rulesChat: RulesChatAIState | null;
  miniApps: readonly MiniApp[];
  /** Of the game that was played. */
  stats: GameStats | null;
}>;

export const CurrentPlayState = {
  init: (): CurrentPlayState => ({
    play: null,
    metting: null,
    league: null,
    campaign: null,
    leaguesForThisPlay: [],
    campaignsForThisPlay: [],
    finalScoringCategories: [],
    finalScorings: [],
    images: [],
    expansions: [],
    extraDataForPlay: [],
    extraDataForPlayer: [],
    rulesChat: null,
    miniApps: [],
    stats: null,
  }),
};

/** The play refers to what it belongs to as well: left there, the link would come back. */
const unlink =
  (owner: 'metting' | 'league' | 'campaign') =>
  (state: CurrentPlayState): CurrentPlayState => ({
    ...state,
    [owner]: null,
    play: state.play && { ...state.play, [`${owner}Id`]: null },
  });

/**
 * All actions below are made from this slice, which also gives the reducer exported at the end.
 */
const slice = defineSlice(CurrentPlayState.init);

/** Opens a play; `UpdateCurrentPlayAction` changes the one that is open. */
export const LoadCurrentPlayAction = slice.on('LoadCurrentPlayAction', (_, play: PlayState) => ({
  ...CurrentPlayState.init(),
  play,
}));
/**
 * Replaces only the play. If its leagueId, campaignId or mettingId differs from before, the loaded
 * object beside it stays the old one until it is loaded or removed too.
 */
export const UpdateCurrentPlayAction = slice.set('UpdateCurrentPlayAction', 'play');
export const LoadMettingInCurrentPlayAction = slice.set(
  'LoadMettingInCurrentPlayAction',
  'metting',
);
/**
 * Sets the league to show and leaves the leagueId in the play as it is; a play that is newly
 * linked needs its own update.
 */
export const LoadLeagueInCurrentPlayAction = slice.set('LoadLeagueInCurrentPlayAction', 'league');
export const LoadCampaignInCurrentPlayAction = slice.set(
  'LoadCampaignInCurrentPlayAction',
  'campaign',
);
/**
 * Clears the game night and the play's mettingId in one step, leaving league and campaign alone.
 * With no play open, play stays null.
 */
export const RemoveMettingInCurrentPlayAction = slice.on(
  'RemoveMettingInCurrentPlayAction',
  unlink('metting'),
);
export const RemoveLeagueInCurrentPlayAction = slice.on(
  'RemoveLeagueInCurrentPlayAction',
  unlink('league'),
);
export const RemoveCampaignInCurrentPlayAction = slice.on(
  'RemoveCampaignInCurrentPlayAction',
  unlink('campaign'),
);
/**
 * These are the candidates for a choice; loading them links the play to none of them.
 */
export const LoadLeaguesForCurrentPlayAction = slice.set(
  'LoadLeaguesForCurrentPlayAction',
  'leaguesForThisPlay',
);
export const LoadCampaignsForCurrentPlayAction = slice.set(
  'LoadCampaignsForCurrentPlayAction',
  'campaignsForThisPlay',
);
export const LoadFinalScoringCategoriesInCurrentPlayAction = slice.set(
  'LoadFinalScoringCategoriesInCurrentPlayAction',
  'finalScoringCategories',
);
export const LoadFinalScoringInCurrentPlayAction = slice.set(
  'LoadFinalScoringInCurrentPlayAction',
  'finalScorings',
);
export const LoadImagesCurrentPlayAction = slice.set('LoadImagesCurrentPlayAction', 'images');
/**
 * Replaces the whole list, whereas the two actions below start from the list already there and
 * change it by one game.
 */
export const LoadExpansionsCurrentPlayAction = slice.set(
  'LoadExpansionsCurrentPlayAction',
  'expansions',
);
/**
 * Games are compared by BGG id: with 325 in the list, another game with BGG id 325 leaves the list
 * as it was, even if its local id differs.
 */
export const AddExpansionCurrentPlayAction = slice.on(
  'AddExpansionCurrentPlayAction',
  (state, game: GameState) => ({
    ...state,
    expansions: addExpansion(state.expansions, game),
  }),
);
export const RemoveExpansionCurrentPlayAction = slice.on(
  'RemoveExpansionCurrentPlayAction',
  (state, game: GameState) => ({
    ...state,
    expansions: removeExpansion(state.expansions, game),
  }),
);
/**
 * Extra data about the play and about its players are two lists, and loading one leaves the other
 * as it is.
 */
export const LoadExtraDataPlayForCurrentPlayAction = slice.set(
  'LoadExtraDataPlayForCurrentPlayAction',
  'extraDataForPlay',
);
export const LoadExtraDataPlayerForCurrentPlayAction = slice.set(
  'LoadExtraDataPlayerForCurrentPlayAction',
  'extraDataForPlayer',
);
export const LoadCurrentPlayRulesAction = slice.set('LoadCurrentPlayRulesAction', 'rulesChat');
/**
 * Has to follow the opening of the play, which sets the figures back to null.
 */
export const LoadCurrentPlayStatsAction = slice.set('LoadCurrentPlayStatsAction', 'stats');
export const LoadCurrentPlayMiniAppsAction = slice.set('LoadCurrentPlayMiniAppsAction', 'miniApps');

export const currentPlayStateReducer = slice.reducer;
