/*
 * Turns the state into JSON text and back, guided by one table, `savedDocument`, which gives each
 * key a place in the state and a kind that reads and writes its value. `savedFields` flattens the
 * table once, and writing, reading and comparing all walk that list, so a key added to the table
 * takes part in all three. Writing follows the order of the table; reading looks keys up by name.
 * Null is dealt with here, before a kind is asked.
 */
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
import type { PreferencesState } from '#/store/preferences';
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

/**
 * With `never` as its parameter, `write` accepts the kinds of all value types in one list. In
 * return, the caller has to cast the value, as `toJson` does.
 */
type AnyKind = Readonly<{ read: (json: unknown) => unknown; write: (value: never) => string }>;
type SavedField = Readonly<{ slice: keyof AppState; field: string; kind: AnyKind }>;
/**
 * Asks for a kind for each field of `PreferencesState`, so a new preference without a key in
 * `savedDocument` does not compile.
 */
type SavedPreferences = {
  readonly [Field in keyof PreferencesState]: Kind<NonNullable<PreferencesState[Field]>>;
};

/**
 * The type parameters tie the three arguments together: the field must exist in the slice, and the
 * kind must fit its value. `SavedField` no longer knows this, so an entry written by hand would go
 * unchecked.
 */
const saved = <S extends keyof AppState, F extends string & keyof AppState[S]>(
  slice: S,
  field: F,
  kind: Kind<NonNullable<AppState[S][F]>>,
): SavedField => ({ slice, field, kind });

/**
 * `Object.fromEntries` forgets which keys it was given. The cast restores their names, which the
 * `satisfies` check of `savedDocument` needs to find the preferences among them.
 */
const recordOf = <Key extends string, Value>(keys: readonly Key[], value: (key: Key) => Value) =>
  Object.fromEntries(keys.map(key => [key, value(key)])) as Record<Key, Value>;

/**
 * Each status supplies two keys: its `dashboard` name is a preference, its `filter` name a field
 * of `games`. Their order in `searchGameTypes` is therefore part of the order of the saved text.
 */
const statuses = Object.values(searchGameTypes);

/**
 * The keys of the saved document, in the order in which they are written. Every preference must be here, under
 * its own name; everything else names its place in the state.
 */
const savedDocument = {
  test: flag,
  locale: text,
  dev: flag,
  analyticConsent: flag,
  bggConsent: flag,
  statsDashboardUser1: integer,
  statsDashboardUser2: integer,
  gamesListLayout: member(GamesListLayout),
  playsListLayout: member(PlaysListLayout),
  bggUser: saved('collectionBGG', 'username', text),
  bggUserId: saved('collectionBGG', 'bggUserId', integer),
  logged: saved('collectionBGG', 'logged', flag),
  ...recordOf(
    statuses.map(({ dashboard }) => dashboard),
    () => flag,
  ),
  searchTypes: saved('games', 'filter', member(GameFieldsType)),
  orderGamesField: saved('games', 'order', member(GameFieldsType)),
  orderAscGames: saved('games', 'orderAsc', flag),
  showExpansion: saved('games', 'showExpansion', flag),
  numberOfPlayersFilter: saved('games', 'numberOfPlayersFilter', integer),
  timeFilter: saved('games', 'timeFilter', integer),
  ageFilter: saved('games', 'ageFilter', integer),
  ...recordOf(
    statuses.map(({ filter }) => filter),
    filter => saved('games', filter, flag),
  ),
  games_tags: saved('games', 'tags', texts),
  installedDate: text,
  exploreBGGUsers: saved('explore', 'exploreBGGUsers', texts),
  versionApp: text,
  playsRange: saved('plays', 'playRange', period),
  playsRangePlayers: saved('currentPlayer', 'playRange', period),
  playsRangeLocations: saved('currentLocation', 'playRange', period),
  playsRangeStatPlayers: saved('statPlayers', 'playRange', period),
  appTheme: member(AppTheme),
  appIndexColorTheme: integer,
  lastSyncDate: text,
  dailyBGGSync: flag,
  addMePlayerInPlay: flag,
  addTagInCommentInPlay: flag,
  addLastLocationInPlay: flag,
  playersSort: member(PlayersSort),
  resizeImage: member(RangeImageType),
  qualityImage: member(RangeImageType),
  lastShareGamesDate: text,
  lastShareWeekendGamesDate: text,
  lastAdsSyncDate: saved('ads', 'lastAdsSyncDate', text),
  currentLang: saved('ads', 'currentLang', text),
  countriesSupported: saved('ads', 'countriesSupported', joinedTexts),
  showAds: saved('ads', 'showAds', flag),
  inProgressChallenges: saved('challenges', 'inProgress', flag),
  pendingChallenges: saved('challenges', 'pending', flag),
  completedChallenges: saved('challenges', 'completed', flag),
  failedChallenges: saved('challenges', 'failed', flag),
  completedMettings: saved('mettings', 'completed', flag),
  pendingMettings: saved('mettings', 'pending', flag),
  hIndexProgressMePlayer: saved('players', 'hIndexProgressMePlayer', real),
  hIndexMePlayer: saved('players', 'hIndexMePlayer', integer),
  oneMoreSectionInMenu: flag,
  orderSections: allSections,
  orderGameSections: gameSections,
  lastPlayDate: saved('players', 'lastPlayDate', text),
  orderDashboard: dashboardSpaces,
  plays_tags: saved('plays', 'tags', texts),
  statIdPlayers: saved('statPlayers', 'idPlayers', joinedIds),
  completedLeagues: saved('leagues', 'completed', flag),
  boardGameIdsImageRanking: saved('imageRanking', 'boardGameIds', idsOrNone),
  titleImageRanking: saved('imageRanking', 'title', text),
  captionImageRanking: saved('imageRanking', 'caption', text),
  gridSizeImageRanking: saved('imageRanking', 'gridSize', integer),
  showNumberImageRanking: saved('imageRanking', 'showNumberRanking', flag),
  playerGamesSort: member(PlayerGamesSort),
  idsBlockedForMainAds: joinedTexts,
  noShowAIApps: flag,
  noShowInfoDialogInAI: flag,
  onlyThesePlayers: saved('statPlayers', 'onlyThesePlayers', flag),
  shareImageBetterQuality: flag,
  shareImageCaption: text,
  miniAppGames: saved('miniApps', 'miniAppGames', miniAppGames),
  lifePointMiniApp: saved('miniApps', 'lifePointMiniApp', lifePoints),
  nekoSyndicatePointMiniApp: saved('miniApps', 'nekoSyndicatePointMiniApp', nekoSheets),
  countDownMiniApp: saved('miniApps', 'countDownMiniApp', countdown),
  useAi: saved('rules', 'useAI', flag),
  countryServices: saved('ads', 'countryServices', joinedTexts),
  infoPublishers: saved('ads', 'infoPublishers', infoPublishers),
  storageWarned: flag,
  agreedCountryServices: saved('ads', 'agreedCountryServices', joinedTexts),
} satisfies SavedPreferences & Record<string, AnyKind | SavedField>;

/**
 * An entry made by `saved` has a `kind` and brings its own place. A bare kind belongs to a
 * preference named like its key: `test: flag` becomes slice 'preferences', field 'test', whereas
 * `bggUser` leads to `collectionBGG.username`.
 */
const savedFields = Object.entries<AnyKind | SavedField>(savedDocument).map(([key, item]) =>
  'kind' in item ? { key, ...item } : { key, slice: 'preferences', field: key, kind: item },
);

type Slices = Record<string, Record<string, unknown>>;

/** The JSON text that keeps a state. The password of the BGG account is never part of it. */
export function toJson(state: AppState): string {
  const slices = state as unknown as Slices;
  const entries = savedFields.map(({ key, slice, field, kind }) => {
    // Undefined becomes null, so each key appears in the text and `kind.write` gets only real
    // values.
    const value = slices[slice]?.[field] ?? null;
    // `kind.write` returns finished JSON, so quoting and escaping are its task, and it can write a
    // real number as `7.0`. The key is put between quotes as it is and must need no escaping.
    return `"${key}":${value === null ? 'null' : kind.write(value as never)}`;
  });
  return `{${entries.join()}}`;
}

/** Whether both states are saved as the same text, as most actions change nothing that is saved. */
export function isSavedAlike(one: AppState, other: AppState): boolean {
  const [slices, others] = [one, other] as unknown as readonly [Slices, Slices];
  // Compares by identity, which is quick and relies on reducers that keep unchanged values as the
  // same objects. An equal copy counts as a change, and a value altered in place would go
  // unnoticed.
  return savedFields.every(({ slice, field }) => slices[slice]?.[field] === others[slice]?.[field]);
}

/**
 * Reads a saved state. Missing or damaged parts get their defaults; only a text that is not a JSON object
 * raises an error. `bggPassword` is the password that older versions saved here: it belongs in the secure
 * store.
 */
export function fromJson(json: string): { state: AppState; bggPassword: string | null } {
  const document = parse(json);
  // Only the outer object is a copy; the slices are still those of the initial state, so the code
  // below replaces them instead of writing into them.
  const slices: Slices = { ...(AppState.init() as unknown as Slices) };
  // Before there was a choice of themes, everybody had the light one.
  slices.preferences = { ...slices.preferences, appTheme: 'LIGHT' };
  // Walks the table and not the document, so keys that are no longer known are passed over.
  for (const { key, slice, field, kind } of savedFields) {
    // A missing key and a saved null are alike: the field keeps its default.
    const value = document[key] ?? null;
    if (value === null) continue;
    try {
      // When `kind.read` throws, the assignment has not happened yet and the slice stays as it
      // was. The spread keeps what earlier keys put into the same slice, such as `username` when
      // `bggUserId` follows.
      slices[slice] = { ...slices[slice], [field]: kind.read(value) };
    } catch {
      // The value itself may be private, and so may the error's text, which quotes it.
      LogsModule.logErrorToDataBase(new Error(`Saved "${key}" is damaged: ${typeof value}`));
    }
  }
  // This key is not in `savedDocument`, so the loop never puts it into the state; it leaves only
  // through the result.
  const { bggPassword } = document;
  return {
    state: slices as unknown as AppState,
    bggPassword: typeof bggPassword === 'string' && bggPassword !== '' ? bggPassword : null,
  };
}

function parse(json: string): Record<string, unknown> {
  // Stays undefined when parsing fails, so that case ends in the same fixed message as a text of
  // the wrong type.
  let document: unknown;
  try {
    document = JSON.parse(json);
  } catch {
    // The parser's own error quotes the text, which may hold a password.
  }
  // `typeof` answers 'object' for null and for arrays too, so both are ruled out by name.
  if (typeof document !== 'object' || document === null || Array.isArray(document)) {
    throw new Error('The saved state is no JSON object');
  }
  return document as Record<string, unknown>;
}
