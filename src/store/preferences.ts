import { createAction } from '@reduxjs/toolkit';
import {
  type AppTheme,
  BoardgameTab,
  DashboardSpaces,
  type GamesListLayout,
  GameTabs,
  type PlayerGamesSort,
  type PlayersSort,
  type PlaysListLayout,
  type RangeImageType,
} from '#/models/enumerations';
import type { DashboardCounters } from '#/store/search_game_types';
import { sliceReducer } from '#/store/slice_reducer';

/** Every user setting, and a few facts that the application remembers between runs. */
export type PreferencesState = Readonly<
  DashboardCounters & {
    /** The chosen language; null follows the device. */
    locale: string | null;
    dev: boolean;
    /** The players whom the dashboard compares. */
    statsDashboardUser1: number | null;
    statsDashboardUser2: number | null;
    analyticConsent: boolean;
    bggConsent: boolean;
    gamesListLayout: GamesListLayout;
    playsListLayout: PlaysListLayout;
    /** Shows what is still being tried out. */
    test: boolean;
    installedDate: string | null;
    versionApp: string | null;
    appTheme: AppTheme;
    appIndexColorTheme: number;
    lastSyncDate: string | null;
    dailyBGGSync: boolean;
    addMePlayerInPlay: boolean;
    addTagInCommentInPlay: boolean;
    addLastLocationInPlay: boolean;
    playersSort: PlayersSort;
    resizeImage: RangeImageType;
    qualityImage: RangeImageType;
    lastShareGamesDate: string | null;
    lastShareWeekendGamesDate: string | null;
    /** Indexes of `BoardgameTab`, without the dashboard (always first) and More (always last). */
    orderSections: readonly number[];
    /** Indexes of `GameTabs`. */
    orderGameSections: readonly number[];
    oneMoreSectionInMenu: boolean;
    /** Indexes of `DashboardSpaces`. */
    orderDashboard: readonly number[];
    playerGamesSort: PlayerGamesSort;
    idsBlockedForMainAds: readonly string[];
    noShowAIApps: boolean;
    noShowInfoDialogInAI: boolean;
    shareImageBetterQuality: boolean;
    shareImageCaption: string;
  }
>;

const sections = (...tabs: BoardgameTab[]) => tabs.map(tab => BoardgameTab.indexOf(tab));
const gameSections = (...tabs: GameTabs[]) => tabs.map(tab => GameTabs.indexOf(tab));
const spaces = (...items: DashboardSpaces[]) => items.map(item => DashboardSpaces.indexOf(item));

export const PreferencesState = {
  init: (): PreferencesState => ({
    locale: null,
    dev: false,
    statsDashboardUser1: null,
    statsDashboardUser2: null,
    analyticConsent: false,
    bggConsent: false,
    gamesListLayout: 'STAGGERED_GRIDVIEW',
    playsListLayout: 'CALENDAR',
    test: false,
    installedDate: null,
    versionApp: null,
    appTheme: 'SYSTEM',
    appIndexColorTheme: 0,
    lastSyncDate: null,
    dailyBGGSync: false,
    addMePlayerInPlay: true,
    addTagInCommentInPlay: true,
    addLastLocationInPlay: true,
    playersSort: 'NAME',
    resizeImage: 'NORMAL',
    qualityImage: 'NORMAL',
    totalGamesDashboard: true,
    ownDashboard: true,
    prevownedDashboard: false,
    fortradeDashboard: false,
    wantDashboard: false,
    wanttoplayDashboard: true,
    wanttobuyDashboard: false,
    wishlistDashboard: true,
    preorderedDashboard: false,
    lastShareGamesDate: null,
    lastShareWeekendGamesDate: null,
    orderSections: PreferencesState.getBoardGameTabOrdered(),
    orderGameSections: PreferencesState.getSectionGameTabOrdered(),
    oneMoreSectionInMenu: false,
    orderDashboard: PreferencesState.getDashboardOrdered(),
    playerGamesSort: 'COUNT_PLAYS',
    idsBlockedForMainAds: [],
    noShowAIApps: false,
    noShowInfoDialogInAI: false,
    shareImageBetterQuality: false,
    shareImageCaption: '#Ludorin',
  }),

  /** The default order of the main menu. */
  getBoardGameTabOrdered: (): number[] =>
    sections(
      'GAMES',
      'SEARCH',
      'PLAYS',
      'CHALLENGES',
      'PLAYERS',
      'LOCATIONS',
      'METTINGS',
      'SHOP',
      'LENTS',
      'HOTNESS',
      'FRIENDS',
      'RANKING',
      'CREDITS',
      'COMPARE_PLAYERS',
      'LEAGUES',
      'CAMPAIGNS',
    ),

  /** The default sections of a game's page. */
  getSectionGameTabOrdered: (): number[] =>
    gameSections('INFO', 'DESCRIPTION', 'IMAGES', 'VIDEOS', 'FILES', 'FORUMS'),

  /** The default spaces of the dashboard. */
  getDashboardOrdered: (): number[] =>
    spaces('PLAYER_PROFILE', 'PLAYS', 'COLLECTION_GAMES', 'STATS_MONTH', 'STATS_PLAYERS'),

  /** Every section that a game's page can show. */
  getAllSectionGameTabOrdered: (): number[] =>
    gameSections(...GameTabs.filter(tab => tab !== 'INFO_PUBLISHER' && tab !== 'MORE_TABS')),

  /** Every space that the dashboard can show. */
  getAllDashboard: (): number[] => spaces(...DashboardSpaces),
};

/** A missing language keeps the current one. */
export const SelectLangPreferencesAction = createAction<string | null>(
  'SelectLangPreferencesAction',
);
export const DevPreferencesAction = createAction<boolean>('DevPreferencesAction');
export const StatsDashboardUser1PreferencesAction = createAction<number | null>(
  'StatsDashboardUser1PreferencesAction',
);
export const StatsDashboardUser2PreferencesAction = createAction<number | null>(
  'StatsDashboardUser2PreferencesAction',
);
export const AnalyticConsentPreferencesAction = createAction<boolean>(
  'AnalyticConsentPreferencesAction',
);
export const BGGConsentPreferencesAction = createAction<boolean>('BGGConsentPreferencesAction');
export const GamesListLayoutAction = createAction<GamesListLayout>('GamesListLayoutAction');
export const PlaysListLayoutAction = createAction<PlaysListLayout>('PlaysListLayoutAction');
export const TestPreferenceAction = createAction<boolean>('TestPreferenceAction');
export const InstalledDateAction = createAction<string>('InstalledDateAction');
export const VersionAppPreferenceAction = createAction<string>('VersionAppPreferenceAction');
export const ResetPreferenceAction = createAction('ResetPreferenceAction');
export const AppThemePreferenceAction = createAction<AppTheme>('AppThemePreferenceAction');
export const AppColorThemePreferenceAction = createAction<number>('AppColorThemePreferenceAction');
export const LastSyncDateAction = createAction<string>('LastSyncDateAction');
export const DailyBGGSyncAction = createAction<boolean>('DailyBGGSyncAction');
export const OneMoreSectionInMenuAction = createAction<boolean>('OneMoreSectionInMenuAction');
export const OrderSectionsMenuAction = createAction<readonly number[]>('OrderSectionsMenuAction');
export const OrderGameSectionsMenuAction = createAction<readonly number[]>(
  'OrderGameSectionsMenuAction',
);
export const OrderDashboardMenuAction = createAction<readonly number[]>('OrderDashboardMenuAction');
export const AddMePlayerInPlayAction = createAction<boolean>('AddMePlayerInPlayAction');
export const AddTagInCommentInPlayAction = createAction<boolean>('AddTagInCommentInPlayAction');
export const AddLastLocationInPlayAction = createAction<boolean>('AddLastLocationInPlayAction');
export const PlayersSortPreferenceAction = createAction<PlayersSort>('PlayersSortPreferenceAction');
export const ResizeImagePreferenceAction = createAction<RangeImageType>(
  'ResizeImagePreferenceAction',
);
export const QualityImagePreferenceAction = createAction<RangeImageType>(
  'QualityImagePreferenceAction',
);
export const DashboardItemsPreferenceAction = createAction<Partial<DashboardCounters>>(
  'DashboardItemsPreferenceAction',
);
export const LastShareGamesDateAction = createAction<string>('LastShareGamesDateAction');
export const LastShareWeekendGamesDateAction = createAction<string>(
  'LastShareWeekendGamesDateAction',
);
export const PlayerGamesSortPreferenceAction = createAction<PlayerGamesSort>(
  'PlayerGamesSortPreferenceAction',
);
export const AddIdBlockForMainAdsPreferenceAction = createAction<string>(
  'AddIdBlockForMainAdsPreferenceAction',
);
export const ClearIdsBlockForMainAdsPreferenceAction = createAction(
  'ClearIdsBlockForMainAdsPreferenceAction',
);
export const NoAIAppsPreferenceAction = createAction<boolean>('NoAIAppsPreferenceAction');
export const NoShowInfoDialogInAIPreferenceAction = createAction<boolean>(
  'NoShowInfoDialogInAIPreferenceAction',
);
export const ShareImageBetterQualityPreferenceAction = createAction<boolean>(
  'ShareImageBetterQualityPreferenceAction',
);
export const ShareImageCaptionPreferenceAction = createAction<string>(
  'ShareImageCaptionPreferenceAction',
);

export const preferentesStateReducer = sliceReducer(PreferencesState.init, slice =>
  slice
    .on(SelectLangPreferencesAction, (state, lang) => ({
      ...state,
      locale: lang ?? state.locale,
    }))
    .set(DevPreferencesAction, 'dev')
    .set(StatsDashboardUser1PreferencesAction, 'statsDashboardUser1')
    .set(StatsDashboardUser2PreferencesAction, 'statsDashboardUser2')
    .set(AnalyticConsentPreferencesAction, 'analyticConsent')
    .set(BGGConsentPreferencesAction, 'bggConsent')
    .set(GamesListLayoutAction, 'gamesListLayout')
    .set(PlaysListLayoutAction, 'playsListLayout')
    .set(TestPreferenceAction, 'test')
    .set(InstalledDateAction, 'installedDate')
    .set(VersionAppPreferenceAction, 'versionApp')
    .on(ResetPreferenceAction, () => PreferencesState.init())
    .set(AppThemePreferenceAction, 'appTheme')
    .set(AppColorThemePreferenceAction, 'appIndexColorTheme')
    .set(LastSyncDateAction, 'lastSyncDate')
    .set(DailyBGGSyncAction, 'dailyBGGSync')
    .set(OneMoreSectionInMenuAction, 'oneMoreSectionInMenu')
    .set(OrderSectionsMenuAction, 'orderSections')
    .set(OrderGameSectionsMenuAction, 'orderGameSections')
    .set(OrderDashboardMenuAction, 'orderDashboard')
    .set(AddMePlayerInPlayAction, 'addMePlayerInPlay')
    .set(AddTagInCommentInPlayAction, 'addTagInCommentInPlay')
    .set(AddLastLocationInPlayAction, 'addLastLocationInPlay')
    .set(PlayersSortPreferenceAction, 'playersSort')
    .set(ResizeImagePreferenceAction, 'resizeImage')
    .set(QualityImagePreferenceAction, 'qualityImage')
    .on(DashboardItemsPreferenceAction, (state, shown) => ({ ...state, ...shown }))
    .set(LastShareGamesDateAction, 'lastShareGamesDate')
    .set(LastShareWeekendGamesDateAction, 'lastShareWeekendGamesDate')
    .set(PlayerGamesSortPreferenceAction, 'playerGamesSort')
    .on(AddIdBlockForMainAdsPreferenceAction, (state, id) => ({
      ...state,
      idsBlockedForMainAds: [...state.idsBlockedForMainAds, id],
    }))
    .on(ClearIdsBlockForMainAdsPreferenceAction, state => ({
      ...state,
      idsBlockedForMainAds: [],
    }))
    .set(NoAIAppsPreferenceAction, 'noShowAIApps')
    .set(NoShowInfoDialogInAIPreferenceAction, 'noShowInfoDialogInAI')
    .set(ShareImageBetterQualityPreferenceAction, 'shareImageBetterQuality')
    .set(ShareImageCaptionPreferenceAction, 'shareImageCaption'),
);
