/*
 * Holds the settings as one flat state, with defaults built by `PreferencesState.init` and small
 * actions that change them. The dashboard counters come in through `DashboardCounters`, so their
 * keys follow the table of collection statuses. The main menu, the game page and the dashboard
 * keep their order as lists of indexes into enumerations, which the ordering functions work out
 * from names. Those functions also tell the reader of stored values what is on offer and what to
 * fall back on.
 */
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
import { defineSlice } from '#/store/define_slice';
import type { DashboardCounters } from '#/store/search_game_types';

/** Every user setting, and a few facts that the application remembers between runs. */
export type PreferencesState = Readonly<
  DashboardCounters & {
    /** The chosen language; null follows the device. */
    locale: string | null;
    dev: boolean;
    /** The players whom the dashboard compares. */
    statsDashboardUser1: number | null;
    statsDashboardUser2: number | null;
    /**
     * Both consents start as false and stay so until their own actions set them; a reset of the
     * preferences takes them back to false.
     */
    analyticConsent: boolean;
    bggConsent: boolean;
    gamesListLayout: GamesListLayout;
    playsListLayout: PlaysListLayout;
    /** Shows what is still being tried out. */
    test: boolean;
    /**
     * Null until `InstalledDateAction` sets it, and null again after a reset, as is `versionApp`.
     */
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
    /**
     * Grows by one id at a time through one action and is emptied as a whole by another.
     */
    idsBlockedForMainAds: readonly string[];
    noShowAIApps: boolean;
    noShowInfoDialogInAI: boolean;
    shareImageBetterQuality: boolean;
    shareImageCaption: string;
    /** The user knows that the browser may clear the log. */
    storageWarned: boolean;
  }
>;

/**
 * Turns names into positions in `BoardgameTab`. Since the positions are what gets stored, moving
 * or removing an entry of the enumeration changes what an already stored index means; adding at
 * its end does not.
 */
const sections = (...tabs: BoardgameTab[]) => tabs.map(tab => BoardgameTab.indexOf(tab));
/**
 * The result follows the order of the arguments, not that of the enumeration: for names at
 * positions 4, 0 and 2, passed in that order, it is [4, 0, 2].
 */
const gameSections = (...tabs: GameTabs[]) => tabs.map(tab => GameTabs.indexOf(tab));
const spaces = (...items: DashboardSpaces[]) => items.map(item => DashboardSpaces.indexOf(item));

/**
 * `init` reaches the ordering functions through the constant that is still being defined. That
 * works because they run only when `init` is called, after the object exists. The arrays are built
 * anew on each call, so two initial states share none.
 */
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
    storageWarned: false,
  }),

  /** The default order of the main menu, which begins with what is used most. */
  getBoardGameTabOrdered: (): number[] => {
    // These three lists may overlap freely, because the last step drops repeats; only the order in
    // which a section first appears counts.
    const first = sections('GAMES', 'SEARCH', 'PLAYS', 'CHALLENGES', 'PLAYERS', 'LOCATIONS');
    const next = sections('METTINGS', 'SHOP', 'LENTS', 'HOTNESS');
    // Takes in the whole enumeration but the two fixed tabs, so a tab that is added there later
    // shows up at the end of the menu without being named here.
    const others = sections(...BoardgameTab.filter(tab => tab !== 'DASHBOARD' && tab !== 'MORE'));
    // A Set keeps the first occurrence of a value and the order of insertion. With [1, 4] as
    // `first`, [2] as `next` and [1, 2, 3, 4] as `others`, the result is [1, 4, 2, 3].
    return [...new Set([...first, ...next, ...others])];
  },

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

/**
 * Has to stand below `PreferencesState`, whose `init` is read as soon as the module loads.
 */
const slice = defineSlice(PreferencesState.init);

/** A missing language keeps the current one. */
export const SelectLangPreferencesAction = slice.on(
  'SelectLangPreferencesAction',
  (state, lang: string | null) => ({
    ...state,
    locale: lang ?? state.locale,
  }),
);
export const DevPreferencesAction = slice.set('DevPreferencesAction', 'dev');
export const StatsDashboardUser1PreferencesAction = slice.set(
  'StatsDashboardUser1PreferencesAction',
  'statsDashboardUser1',
);
export const StatsDashboardUser2PreferencesAction = slice.set(
  'StatsDashboardUser2PreferencesAction',
  'statsDashboardUser2',
);
export const AnalyticConsentPreferencesAction = slice.set(
  'AnalyticConsentPreferencesAction',
  'analyticConsent',
);
export const BGGConsentPreferencesAction = slice.set('BGGConsentPreferencesAction', 'bggConsent');
export const GamesListLayoutAction = slice.set('GamesListLayoutAction', 'gamesListLayout');
export const PlaysListLayoutAction = slice.set('PlaysListLayoutAction', 'playsListLayout');
export const TestPreferenceAction = slice.set('TestPreferenceAction', 'test');
export const InstalledDateAction = slice.set('InstalledDateAction', 'installedDate');
export const VersionAppPreferenceAction = slice.set('VersionAppPreferenceAction', 'versionApp');
/**
 * Replaces the whole state, so the sort orders, consents, counters and remembered dates go as
 * well. Of the actions here it alone brings `locale` back to null, since choosing a null language
 * keeps the current one.
 */
export const ResetPreferenceAction = slice.on('ResetPreferenceAction', () =>
  PreferencesState.init(),
);
export const AppThemePreferenceAction = slice.set('AppThemePreferenceAction', 'appTheme');
export const AppColorThemePreferenceAction = slice.set(
  'AppColorThemePreferenceAction',
  'appIndexColorTheme',
);
export const LastSyncDateAction = slice.set('LastSyncDateAction', 'lastSyncDate');
export const DailyBGGSyncAction = slice.set('DailyBGGSyncAction', 'dailyBGGSync');
export const OneMoreSectionInMenuAction = slice.set(
  'OneMoreSectionInMenuAction',
  'oneMoreSectionInMenu',
);
/**
 * Takes the complete new order. A section left out of it returns at the end once the stored order
 * is read through `allSections`, which appends whatever is lacking.
 */
export const OrderSectionsMenuAction = slice.set('OrderSectionsMenuAction', 'orderSections');
/**
 * May leave sections out, unlike the order of the main menu: `gameSections` keeps a shortened list
 * as it is, unless nothing in it is on offer.
 */
export const OrderGameSectionsMenuAction = slice.set(
  'OrderGameSectionsMenuAction',
  'orderGameSections',
);
export const OrderDashboardMenuAction = slice.set('OrderDashboardMenuAction', 'orderDashboard');
export const AddMePlayerInPlayAction = slice.set('AddMePlayerInPlayAction', 'addMePlayerInPlay');
export const AddTagInCommentInPlayAction = slice.set(
  'AddTagInCommentInPlayAction',
  'addTagInCommentInPlay',
);
export const AddLastLocationInPlayAction = slice.set(
  'AddLastLocationInPlayAction',
  'addLastLocationInPlay',
);
export const PlayersSortPreferenceAction = slice.set('PlayersSortPreferenceAction', 'playersSort');
export const ResizeImagePreferenceAction = slice.set('ResizeImagePreferenceAction', 'resizeImage');
export const QualityImagePreferenceAction = slice.set(
  'QualityImagePreferenceAction',
  'qualityImage',
);
/**
 * Merges only the counters that are passed: { wantDashboard: true } switches that one on and
 * leaves the other eight as they were. A key that is present with undefined would still overwrite
 * its counter, so leave out what should not change.
 */
export const DashboardItemsPreferenceAction = slice.on(
  'DashboardItemsPreferenceAction',
  (state, shown: Partial<DashboardCounters>) => ({ ...state, ...shown }),
);
export const LastShareGamesDateAction = slice.set('LastShareGamesDateAction', 'lastShareGamesDate');
export const LastShareWeekendGamesDateAction = slice.set(
  'LastShareWeekendGamesDateAction',
  'lastShareWeekendGamesDate',
);
export const PlayerGamesSortPreferenceAction = slice.set(
  'PlayerGamesSortPreferenceAction',
  'playerGamesSort',
);
/**
 * Builds a new array instead of pushing, so the former state stays intact and the change can be
 * noticed by reference. There is no check for repeats: adding an id twice lists it twice.
 */
export const AddIdBlockForMainAdsPreferenceAction = slice.on(
  'AddIdBlockForMainAdsPreferenceAction',
  (state, id: string) => ({
    ...state,
    idsBlockedForMainAds: [...state.idsBlockedForMainAds, id],
  }),
);
/**
 * Empties the list but leaves the other preferences alone, unlike a full reset.
 */
export const ClearIdsBlockForMainAdsPreferenceAction = slice.on(
  'ClearIdsBlockForMainAdsPreferenceAction',
  state => ({
    ...state,
    idsBlockedForMainAds: [],
  }),
);
export const NoAIAppsPreferenceAction = slice.set('NoAIAppsPreferenceAction', 'noShowAIApps');
export const NoShowInfoDialogInAIPreferenceAction = slice.set(
  'NoShowInfoDialogInAIPreferenceAction',
  'noShowInfoDialogInAI',
);
export const ShareImageBetterQualityPreferenceAction = slice.set(
  'ShareImageBetterQualityPreferenceAction',
  'shareImageBetterQuality',
);
export const StorageWarnedPreferenceAction = slice.set(
  'StorageWarnedPreferenceAction',
  'storageWarned',
);
export const ShareImageCaptionPreferenceAction = slice.set(
  'ShareImageCaptionPreferenceAction',
  'shareImageCaption',
);

export const preferentesStateReducer = slice.reducer;
