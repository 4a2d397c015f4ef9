import { createAction } from '@reduxjs/toolkit';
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
import { addExpansion, removeExpansion } from '#/store/expansions';
import { sliceReducer } from '#/store/slice_reducer';

/** The play's page. */
export type CurrentPlayState = Readonly<{
  play: PlayState | null;
  metting: MettingState | null;
  league: LeagueState | null;
  campaign: CampaignState | null;
  /** The running leagues and campaigns that the play could belong to. */
  leaguesForThisPlay: readonly LeagueState[];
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

/** Opens a play; `UpdateCurrentPlayAction` changes the one that is open. */
export const LoadCurrentPlayAction = createAction<PlayState>('LoadCurrentPlayAction');
export const UpdateCurrentPlayAction = createAction<PlayState>('UpdateCurrentPlayAction');
export const LoadMettingInCurrentPlayAction = createAction<MettingState>(
  'LoadMettingInCurrentPlayAction',
);
export const LoadLeagueInCurrentPlayAction = createAction<LeagueState>(
  'LoadLeagueInCurrentPlayAction',
);
export const LoadCampaignInCurrentPlayAction = createAction<CampaignState>(
  'LoadCampaignInCurrentPlayAction',
);
export const RemoveMettingInCurrentPlayAction = createAction('RemoveMettingInCurrentPlayAction');
export const RemoveLeagueInCurrentPlayAction = createAction('RemoveLeagueInCurrentPlayAction');
export const RemoveCampaignInCurrentPlayAction = createAction('RemoveCampaignInCurrentPlayAction');
export const LoadLeaguesForCurrentPlayAction = createAction<readonly LeagueState[]>(
  'LoadLeaguesForCurrentPlayAction',
);
export const LoadCampaignsForCurrentPlayAction = createAction<readonly CampaignState[]>(
  'LoadCampaignsForCurrentPlayAction',
);
export const LoadFinalScoringCategoriesInCurrentPlayAction = createAction<
  readonly FinalScoringCategoryState[]
>('LoadFinalScoringCategoriesInCurrentPlayAction');
export const LoadFinalScoringInCurrentPlayAction = createAction<readonly FinalScoringState[]>(
  'LoadFinalScoringInCurrentPlayAction',
);
export const LoadImagesCurrentPlayAction = createAction<readonly ImageState[]>(
  'LoadImagesCurrentPlayAction',
);
export const LoadExpansionsCurrentPlayAction = createAction<readonly GameState[]>(
  'LoadExpansionsCurrentPlayAction',
);
export const AddExpansionCurrentPlayAction = createAction<GameState>(
  'AddExpansionCurrentPlayAction',
);
export const RemoveExpansionCurrentPlayAction = createAction<GameState>(
  'RemoveExpansionCurrentPlayAction',
);
export const LoadExtraDataPlayForCurrentPlayAction = createAction<readonly CustomExtraDataState[]>(
  'LoadExtraDataPlayForCurrentPlayAction',
);
export const LoadExtraDataPlayerForCurrentPlayAction = createAction<
  readonly CustomExtraDataState[]
>('LoadExtraDataPlayerForCurrentPlayAction');
export const LoadCurrentPlayRulesAction = createAction<RulesChatAIState>(
  'LoadCurrentPlayRulesAction',
);
export const LoadCurrentPlayStatsAction = createAction<GameStats>('LoadCurrentPlayStatsAction');
export const LoadCurrentPlayMiniAppsAction = createAction<readonly MiniApp[]>(
  'LoadCurrentPlayMiniAppsAction',
);

/** The play refers to what it belongs to as well: left there, the link would come back. */
const unlink =
  (owner: 'metting' | 'league' | 'campaign') =>
  (state: CurrentPlayState): CurrentPlayState => ({
    ...state,
    [owner]: null,
    play: state.play && { ...state.play, [`${owner}Id`]: null },
  });

export const currentPlayStateReducer = sliceReducer(CurrentPlayState.init, slice =>
  slice
    .on(LoadCurrentPlayAction, (_, play) => ({ ...CurrentPlayState.init(), play }))
    .set(UpdateCurrentPlayAction, 'play')
    .set(LoadMettingInCurrentPlayAction, 'metting')
    .set(LoadLeagueInCurrentPlayAction, 'league')
    .set(LoadCampaignInCurrentPlayAction, 'campaign')
    .on(RemoveMettingInCurrentPlayAction, unlink('metting'))
    .on(RemoveLeagueInCurrentPlayAction, unlink('league'))
    .on(RemoveCampaignInCurrentPlayAction, unlink('campaign'))
    .set(LoadLeaguesForCurrentPlayAction, 'leaguesForThisPlay')
    .set(LoadCampaignsForCurrentPlayAction, 'campaignsForThisPlay')
    .set(LoadFinalScoringCategoriesInCurrentPlayAction, 'finalScoringCategories')
    .set(LoadFinalScoringInCurrentPlayAction, 'finalScorings')
    .set(LoadImagesCurrentPlayAction, 'images')
    .set(LoadExpansionsCurrentPlayAction, 'expansions')
    .on(AddExpansionCurrentPlayAction, (state, game) => ({
      ...state,
      expansions: addExpansion(state.expansions, game),
    }))
    .on(RemoveExpansionCurrentPlayAction, (state, game) => ({
      ...state,
      expansions: removeExpansion(state.expansions, game),
    }))
    .set(LoadExtraDataPlayForCurrentPlayAction, 'extraDataForPlay')
    .set(LoadExtraDataPlayerForCurrentPlayAction, 'extraDataForPlayer')
    .set(LoadCurrentPlayRulesAction, 'rulesChat')
    .set(LoadCurrentPlayMiniAppsAction, 'miniApps')
    .set(LoadCurrentPlayStatsAction, 'stats'),
);
