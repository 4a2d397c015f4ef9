import {
  AppTheme,
  GameFieldsType,
  GamesListLayout,
  PlayerGamesSort,
  PlayersSort,
  PlaysListLayout,
  RangeImageType,
} from '#/models/enumerations';
import { LogsModule } from '#/platform/logs_module';
import { AppState } from '#/store/app_state';
import {
  allSections,
  countdown,
  dashboardSpaces,
  flag,
  gameSections,
  idsOrNone,
  infoPublishers,
  integer,
  joinedIds,
  joinedTexts,
  type Kind,
  lifePoints,
  member,
  miniAppGames,
  nekoSheets,
  period,
  real,
  text,
  texts,
} from '#/store/saved_values';
import { searchGameTypes } from '#/store/search_game_types';

type SavedField = Readonly<{
  key: string;
  slice: keyof AppState;
  field: string;
  kind: Readonly<{ read: (json: unknown) => unknown; write: (value: never) => string }>;
}>;

const saved = <S extends keyof AppState, F extends string & keyof AppState[S]>(
  key: string,
  slice: S,
  field: F,
  kind: Kind<NonNullable<AppState[S][F]>>,
): SavedField => ({ key, slice, field, kind });

const statuses = Object.values(searchGameTypes);

/** The parts of the state that are saved, in the order in which they are written. */
const savedFields = [
  saved('test', 'preferences', 'test', flag),
  saved('locale', 'preferences', 'locale', text),
  saved('dev', 'preferences', 'dev', flag),
  saved('analyticConsent', 'preferences', 'analyticConsent', flag),
  saved('bggConsent', 'preferences', 'bggConsent', flag),
  saved('statsDashboardUser1', 'preferences', 'statsDashboardUser1', integer),
  saved('statsDashboardUser2', 'preferences', 'statsDashboardUser2', integer),
  saved('gamesListLayout', 'preferences', 'gamesListLayout', member(GamesListLayout)),
  saved('playsListLayout', 'preferences', 'playsListLayout', member(PlaysListLayout)),
  saved('bggUser', 'collectionBGG', 'username', text),
  saved('bggUserId', 'collectionBGG', 'bggUserId', integer),
  saved('logged', 'collectionBGG', 'logged', flag),
  ...statuses.map(({ dashboard }) => saved(dashboard, 'preferences', dashboard, flag)),
  saved('searchTypes', 'games', 'filter', member(GameFieldsType)),
  saved('orderGamesField', 'games', 'order', member(GameFieldsType)),
  saved('orderAscGames', 'games', 'orderAsc', flag),
  saved('showExpansion', 'games', 'showExpansion', flag),
  saved('numberOfPlayersFilter', 'games', 'numberOfPlayersFilter', integer),
  saved('timeFilter', 'games', 'timeFilter', integer),
  saved('ageFilter', 'games', 'ageFilter', integer),
  ...statuses.map(({ filter }) => saved(filter, 'games', filter, flag)),
  saved('games_tags', 'games', 'tags', texts),
  saved('installedDate', 'preferences', 'installedDate', text),
  saved('exploreBGGUsers', 'explore', 'exploreBGGUsers', texts),
  saved('versionApp', 'preferences', 'versionApp', text),
  saved('playsRange', 'plays', 'playRange', period),
  saved('playsRangePlayers', 'currentPlayer', 'playRange', period),
  saved('playsRangeLocations', 'currentLocation', 'playRange', period),
  saved('playsRangeStatPlayers', 'statPlayers', 'playRange', period),
  saved('appTheme', 'preferences', 'appTheme', member(AppTheme)),
  saved('appIndexColorTheme', 'preferences', 'appIndexColorTheme', integer),
  saved('lastSyncDate', 'preferences', 'lastSyncDate', text),
  saved('dailyBGGSync', 'preferences', 'dailyBGGSync', flag),
  saved('addMePlayerInPlay', 'preferences', 'addMePlayerInPlay', flag),
  saved('addTagInCommentInPlay', 'preferences', 'addTagInCommentInPlay', flag),
  saved('addLastLocationInPlay', 'preferences', 'addLastLocationInPlay', flag),
  saved('playersSort', 'preferences', 'playersSort', member(PlayersSort)),
  saved('resizeImage', 'preferences', 'resizeImage', member(RangeImageType)),
  saved('qualityImage', 'preferences', 'qualityImage', member(RangeImageType)),
  saved('lastShareGamesDate', 'preferences', 'lastShareGamesDate', text),
  saved('lastShareWeekendGamesDate', 'preferences', 'lastShareWeekendGamesDate', text),
  saved('lastAdsSyncDate', 'ads', 'lastAdsSyncDate', text),
  saved('currentLang', 'ads', 'currentLang', text),
  saved('countriesSupported', 'ads', 'countriesSupported', joinedTexts),
  saved('showAds', 'ads', 'showAds', flag),
  saved('inProgressChallenges', 'challenges', 'inProgress', flag),
  saved('pendingChallenges', 'challenges', 'pending', flag),
  saved('completedChallenges', 'challenges', 'completed', flag),
  saved('failedChallenges', 'challenges', 'failed', flag),
  saved('completedMettings', 'mettings', 'completed', flag),
  saved('pendingMettings', 'mettings', 'pending', flag),
  saved('hIndexProgressMePlayer', 'players', 'hIndexProgressMePlayer', real),
  saved('hIndexMePlayer', 'players', 'hIndexMePlayer', integer),
  saved('oneMoreSectionInMenu', 'preferences', 'oneMoreSectionInMenu', flag),
  saved('orderSections', 'preferences', 'orderSections', allSections),
  saved('orderGameSections', 'preferences', 'orderGameSections', gameSections),
  saved('lastPlayDate', 'players', 'lastPlayDate', text),
  saved('orderDashboard', 'preferences', 'orderDashboard', dashboardSpaces),
  saved('plays_tags', 'plays', 'tags', texts),
  saved('statIdPlayers', 'statPlayers', 'idPlayers', joinedIds),
  saved('completedLeagues', 'leagues', 'completed', flag),
  saved('boardGameIdsImageRanking', 'imageRanking', 'boardGameIds', idsOrNone),
  saved('titleImageRanking', 'imageRanking', 'title', text),
  saved('captionImageRanking', 'imageRanking', 'caption', text),
  saved('gridSizeImageRanking', 'imageRanking', 'gridSize', integer),
  saved('showNumberImageRanking', 'imageRanking', 'showNumberRanking', flag),
  saved('playerGamesSort', 'preferences', 'playerGamesSort', member(PlayerGamesSort)),
  saved('idsBlockedForMainAds', 'preferences', 'idsBlockedForMainAds', joinedTexts),
  saved('noShowAIApps', 'preferences', 'noShowAIApps', flag),
  saved('noShowInfoDialogInAI', 'preferences', 'noShowInfoDialogInAI', flag),
  saved('onlyThesePlayers', 'statPlayers', 'onlyThesePlayers', flag),
  saved('shareImageBetterQuality', 'preferences', 'shareImageBetterQuality', flag),
  saved('shareImageCaption', 'preferences', 'shareImageCaption', text),
  saved('miniAppGames', 'miniApps', 'miniAppGames', miniAppGames),
  saved('lifePointMiniApp', 'miniApps', 'lifePointMiniApp', lifePoints),
  saved('nekoSyndicatePointMiniApp', 'miniApps', 'nekoSyndicatePointMiniApp', nekoSheets),
  saved('countDownMiniApp', 'miniApps', 'countDownMiniApp', countdown),
  saved('useAi', 'rules', 'useAI', flag),
  saved('countryServices', 'ads', 'countryServices', joinedTexts),
  saved('infoPublishers', 'ads', 'infoPublishers', infoPublishers),
  saved('storageWarned', 'preferences', 'storageWarned', flag),
];

type Slices = Record<string, Record<string, unknown>>;

/** The JSON text that keeps a state. The password of the BGG account is never part of it. */
export function toJson(state: AppState): string {
  const slices = state as unknown as Slices;
  const entries = savedFields.map(({ key, slice, field, kind }) => {
    const value = slices[slice]?.[field] ?? null;
    return `"${key}":${value === null ? 'null' : kind.write(value as never)}`;
  });
  return `{${entries.join()}}`;
}

/** Whether both states are saved as the same text, as most actions change nothing that is saved. */
export function isSavedAlike(one: AppState, other: AppState): boolean {
  const [slices, others] = [one, other] as unknown as readonly [Slices, Slices];
  return savedFields.every(({ slice, field }) => slices[slice]?.[field] === others[slice]?.[field]);
}

/**
 * Reads a saved state. Missing or damaged parts get their defaults; only a text that is not a JSON object
 * raises an error. `bggPassword` is the password that older versions saved here: it belongs in the secure
 * store.
 */
export function fromJson(json: string): { state: AppState; bggPassword: string | null } {
  const document = parse(json);
  const slices: Slices = { ...(AppState.init() as unknown as Slices) };
  // Before there was a choice of themes, everybody had the light one.
  slices.preferences = { ...slices.preferences, appTheme: 'LIGHT' };
  for (const { key, slice, field, kind } of savedFields) {
    const value = document[key] ?? null;
    if (value === null) continue;
    try {
      slices[slice] = { ...slices[slice], [field]: kind.read(value) };
    } catch {
      // The value itself may be private, and so may the error's text, which quotes it.
      LogsModule.logErrorToDataBase(new Error(`Saved "${key}" is damaged: ${typeof value}`));
    }
  }
  const { bggPassword } = document;
  return {
    state: slices as unknown as AppState,
    bggPassword: typeof bggPassword === 'string' && bggPassword !== '' ? bggPassword : null,
  };
}

function parse(json: string): Record<string, unknown> {
  let document: unknown;
  try {
    document = JSON.parse(json);
  } catch {
    // The parser's own error quotes the text, which may hold a password.
  }
  if (typeof document !== 'object' || document === null || Array.isArray(document)) {
    throw new Error('The saved state is no JSON object');
  }
  return document as Record<string, unknown>;
}
