/**
 * Every enumeration is the list of its members and, under the same name, the type of one member:
 * `AppTheme.indexOf(theme)` gives the index that is stored, `AppTheme[index]` the member again.
 * Stored indexes depend on the order, so new members go to the end.
 */

export const AppTheme = ['LIGHT', 'DARK', 'SYSTEM'] as const;
/**
 * Indexing the tuple type with `number` gives the union of its members. This needs the `as const`
 * above: without it the type would widen to plain `string` and misspelt members would compile.
 */
export type AppTheme = (typeof AppTheme)[number];

export const GamesListLayout = ['STAGGERED_GRIDVIEW', 'LIST'] as const;
export type GamesListLayout = (typeof GamesListLayout)[number];

/**
 * "LIST" has index 1 here and in `GamesListLayout`, so the compiler accepts that member for either
 * type; the first members differ.
 */
export const PlaysListLayout = ['CALENDAR', 'LIST'] as const;
export type PlaysListLayout = (typeof PlaysListLayout)[number];

export const PlayersSort = ['NAME', 'COUNT_PLAYS'] as const;
export type PlayersSort = (typeof PlayersSort)[number];

/**
 * Starts with the two members of `PlayersSort` at the same indexes, so a `PlayersSort` can be
 * passed where this type is expected, but "TIME" does not fit the other way round.
 */
export const PlayerGamesSort = ['NAME', 'COUNT_PLAYS', 'TIME'] as const;
export type PlayerGamesSort = (typeof PlayerGamesSort)[number];

export const RangeImageType = ['LOW', 'NORMAL', 'HIGH'] as const;
export type RangeImageType = (typeof RangeImageType)[number];

/** The sections of the main menu. */
export const BoardgameTab = [
  'DASHBOARD',
  'FRIENDS',
  'GAMES',
  'PLAYS',
  'MORE',
  'PLAYERS',
  'LOCATIONS',
  'LENTS',
  'CHALLENGES',
  'METTINGS',
  'SHOP',
  'HOTNESS',
  'SEARCH',
  'RANKING',
  'CREDITS',
  'COMPARE_PLAYERS',
  'LEAGUES',
  'CAMPAIGNS',
] as const;
/**
 * An index has a meaning just within its own list: "PLAYS" is 3 here, 9 in `GameTabs` and 1 in
 * `DashboardSpaces`.
 */
export type BoardgameTab = (typeof BoardgameTab)[number];

/** The sections of a game's page. */
export const GameTabs = [
  'INFO',
  'CREDITS',
  'EXPANSIONS',
  'PUBLISHERS',
  'MECHANICS',
  'DESCRIPTION',
  'IMAGES',
  'STATS',
  'MY_IMAGES',
  'PLAYS',
  'FINAL_SCORING',
  'NOTES',
  'INFO_PUBLISHER',
  'COPIES',
  'FANS_ALSO_LIKE',
  'FORUMS',
  'FILES',
  'MORE_TABS',
  'VIDEOS',
] as const;
export type GameTabs = (typeof GameTabs)[number];

export const DashboardSpaces = [
  'PLAYER_PROFILE',
  'PLAYS',
  'COLLECTION_GAMES',
  'STATS_MONTH',
  'STATS_PLAYERS',
  'HOTNESS',
  'RANKING',
  'CHALLENGES',
  'LEAGUES',
  'CAMPAIGNS',
  'SHELF_OF_SHAME',
  'TEN_MORE_PLAYED',
] as const;
export type DashboardSpaces = (typeof DashboardSpaces)[number];

/** The fields by which a collection is searched and sorted. */
export const GameFieldsType = [
  'NAME',
  'DESIGNER',
  'PLAYERS',
  'TIME',
  'AGE',
  'RANK',
  'RATING',
  'WEIGHT',
  'MY_RATING',
  'COUNT_PLAYS',
  'LAST_GAMES',
  'LAST_PLAY',
] as const;
export type GameFieldsType = (typeof GameFieldsType)[number];

/** The statuses of a game in a BGG collection, and all of them together. */
export const SearchGameType = [
  'ALL',
  'OWN',
  'PREVOWNED',
  'FORTRADE',
  'WANT',
  'WANTTOPLAY',
  'WANTTOBUY',
  'WISHLIST',
  'PREORDERED',
] as const;
/**
 * `typeOfStatus` gets a member by putting a `CollectionStatus` in upper case, so "wanttoplay"
 * becomes "WANTTOPLAY". A status added there needs its upper-case twin here, or that function no
 * longer compiles.
 */
export type SearchGameType = (typeof SearchGameType)[number];

/** The period that lists of plays and statistics cover. */
export const PlayRange = [
  'ALL',
  'YEAR_1',
  'MONTHS_6',
  'MONTHS_3',
  'MONTHS_1',
  'DAYS_15',
  'WEEK_1',
  'FROM_DAY',
  'FROM_TO_DAY',
] as const;
/**
 * The fixed periods run from long to short, but a new one still goes to the end, after
 * "FROM_TO_DAY". The last two members carry no dates themselves, so the days have to be kept
 * beside them.
 */
export type PlayRange = (typeof PlayRange)[number];

/**
 * `GameState.fromRepository` reads a null as index 0 and an index outside the list as
 * "HIGHER_SCORES", so the first member doubles as the default.
 */
export const CalculateWinner = ['HIGHER_SCORES', 'LOWER_SCORES'] as const;
export type CalculateWinner = (typeof CalculateWinner)[number];

export const ChallengeType = [
  'GAMES_X_TIMES',
  'RECORD_PLAYS',
  'NEXT_H_INDEX',
  'MAX_SCORE',
  'MAX_AVG_SCORE',
  'REACH_SCORE',
  'RECORD_PLAYS_DAYS',
] as const;
export type ChallengeType = (typeof ChallengeType)[number];

export const ChallengeRegion = ['LOCAL', 'FRIENDS', 'PUBLIC'] as const;
export type ChallengeRegion = (typeof ChallengeRegion)[number];

/**
 * The first member has index 0, which is falsy: test a stored index against null, not for truth,
 * or "PENDING" looks like no status.
 */
export const ChallengeStatus = ['PENDING', 'RUNNING', 'COMPLETED', 'FAILED'] as const;
export type ChallengeStatus = (typeof ChallengeStatus)[number];

export const TemplateLocalChallenge = [
  'LONE_RANGER',
  'SHELF_OF_SHAME',
  'PLAY_ALL_GAMES_IN_YOUR_COLLECTION',
  'PLAY_ONE_GAME_EVERY_DAY_DURING_MONTH',
  'PLAY_WITH_BBF',
  'SEVEN_PLAYS',
  'HARD_AS_ROCK',
  'BY_MECHANIC',
] as const;
export type TemplateLocalChallenge = (typeof TemplateLocalChallenge)[number];

export const TemplateFriendsChallenge = ['BEST_SCORE_TO'] as const;
export type TemplateFriendsChallenge = (typeof TemplateFriendsChallenge)[number];

/** The kinds of things that have pictures. */
export const ImageType = ['PLAY'] as const;
export type ImageType = (typeof ImageType)[number];

export const BGGRankingGames = [
  'ALL',
  'ABSTRACTS',
  'CUSTOMISABLE_GAMES',
  'CHILDREN_GAMES',
  'FAMILY_GAMES',
  'PARTY_GAMES',
  'STRATEGY_GAMES',
  'THEMATIC_GAMES',
  'WARGAMES',
] as const;
export type BGGRankingGames = (typeof BGGRankingGames)[number];

export const ObjectType = ['DESIGNER', 'ARTIST', 'PUBLISHER'] as const;
export type ObjectType = (typeof ObjectType)[number];

export const CacheDataType = ['BOARDGAME', 'FANS'] as const;
export type CacheDataType = (typeof CacheDataType)[number];

/**
 * `CustomFieldState.toRepository` writes the index, and an index without a member is read back as
 * "STRING". `CustomExtraDataState.getText` treats "BOOLEAN", "DOUBLE" and "DATE" specially; the
 * other types show the stored text, as a new one would until it gets a case there.
 */
export const CustomFieldTypes = [
  'INTEGER',
  'STRING',
  'BOOLEAN',
  'DOUBLE',
  'DATE',
  'LIST_VALUES',
] as const;
export type CustomFieldTypes = (typeof CustomFieldTypes)[number];

/**
 * An index without a member is read as "GAME" by `CustomFieldState.fromRepository`.
 */
export const CustomFieldEntities = ['GAME', 'PLAY', 'PLAYER'] as const;
export type CustomFieldEntities = (typeof CustomFieldEntities)[number];

export const MainAdType = ['BGG_AD', 'OTHER'] as const;
export type MainAdType = (typeof MainAdType)[number];

export const LinkPreference = ['BGG', 'URL'] as const;
export type LinkPreference = (typeof LinkPreference)[number];

/**
 * Shares "BGG" and "URL" with `LinkPreference` at the same indexes, so a preference can be used as
 * a `MainAdLink`; "ERROR" exists just here.
 */
export const MainAdLink = ['BGG', 'URL', 'ERROR'] as const;
export type MainAdLink = (typeof MainAdLink)[number];

export const ExploreType = ['BGG_USER_COLLECTION'] as const;
export type ExploreType = (typeof ExploreType)[number];

export const ExploreUserType = ['GAMES', 'PLAYS'] as const;
export type ExploreUserType = (typeof ExploreUserType)[number];

/**
 * Stages and failures share one list, so a state is one or the other. Five members begin with
 * "LOADING_ERROR", and comparing with that plain member misses the four more specific ones.
 */
export const LoadBGGStatus = [
  'USERNAME',
  'LOADING',
  'LOADING_ERROR',
  'LOADING_ERROR_TOO_MANY_REQUEST',
  'LOADING_ERROR_LOGIN',
  'LOADING_ERROR_TOKEN',
  'LOADING_ERROR_PREPARING',
  'GAMES_LIST_EMPTY',
  'DOWNLOADING',
] as const;
export type LoadBGGStatus = (typeof LoadBGGStatus)[number];
