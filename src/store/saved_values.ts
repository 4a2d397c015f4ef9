/*
 * Defines how saved values turn into JSON text and back, with one reader and writer pair for each
 * kind of value. Reading goes through a valibot schema, which raises an error on a wrong shape, so
 * callers must be ready for `read` to throw. Enumerations are stored as indexes, and some lists as
 * one comma-separated string. Stored section orders are also fitted to the sections that
 * `PreferencesState` offers now, so they survive changes in that offer.
 */
import * as v from 'valibot';
import { getStringDB } from '#/extensions/date_time';
import { getDate } from '#/extensions/string';
import { PlayRange } from '#/models/enumerations';
import { InfoPublisher } from '#/models/info_publisher';
import type { CountdownAppState } from '#/models/miniapps/countdown_app_state';
import type { LifePointMiniAppState } from '#/models/miniapps/life_point_mini_app_state';
import type { MiniAppGamesState } from '#/models/miniapps/mini_app_games_state';
import type { NekoSyndicatePointPlayerMiniAppState } from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import type { PlayRangeState } from '#/models/play_range_state';
import { readIds, readTexts } from '#/models/stored_values';
import { PreferencesState } from '#/store/preferences';

/**
 * How the kinds of values stand in the document that outlives a restart: `read` checks a decoded
 * value and raises an error for any other kind, `write` gives JSON text.
 */
export type Kind<T> = Readonly<{ read: (json: unknown) => T; write: (value: T) => string }>;

/**
 * `toJson` reshapes a value before it becomes text and has to undo what the schema's transforms
 * do, or a written value could not be read again. Without it the value is written as it stands.
 */
const kind = <T>(
  schema: v.GenericSchema<unknown, T>,
  toJson: (value: T) => unknown = value => value,
): Kind<T> => ({ read: v.parser(schema), write: value => JSON.stringify(toJson(value)) });

/**
 * Refuses fractions and numbers beyond 2^53 - 1, where integers lose precision. A stored 7.0
 * passes, since JSON parsing makes it 7.
 */
const wholeNumber = v.pipe(v.number(), v.safeInteger());

export const flag = kind(v.boolean());
export const integer = kind(wholeNumber);
export const text = kind(v.string());
export const texts = kind<readonly string[]>(v.array(v.string()));
/**
 * Null entries are kept, so the other ids hold their positions in the list.
 */
export const idsOrNone = kind<readonly (number | null)[]>(v.array(v.nullable(wholeNumber)));

/** Written as 7.0: strict readers of the document tell reals from integers. */
export const real: Kind<number> = {
  read: v.parser(v.number()),
  // 7 becomes 7.0 and 7.25 stays 7.25; both are valid JSON numbers.
  write: value => (Number.isInteger(value) ? value.toFixed(1) : JSON.stringify(value)),
};

/**
 * The check has to precede the lookup, which would otherwise yield undefined for an unknown index.
 * With three members 0 to 2 pass, while 3 and -1 raise an error.
 */
const memberOf = <T>(members: readonly T[]) =>
  v.pipe(
    wholeNumber,
    v.check(index => index in members),
    v.transform(index => members[index] as T),
  );

/** An enumeration stands by its index. */
export const member = <T>(members: readonly T[]) =>
  kind(memberOf(members), value => members.indexOf(value));

/**
 * The joined list is still written as a JSON string: [3, 1, 4] becomes "3,1,4" with its quotes.
 */
const join = (values: readonly unknown[]) => values.join(',');

export const joinedTexts = kind<readonly string[]>(
  v.pipe(
    v.string(),
    v.transform(joined => readTexts(joined)),
  ),
  join,
);

export const joinedIds = kind<readonly number[]>(
  v.pipe(
    v.string(),
    v.transform(joined => readIds(joined)),
  ),
  join,
);

/** The sections that the user chose and sorted, by index; `arrange` fits them to what is on offer. */
const order = (arrange: (stored: number[]) => readonly number[]) =>
  kind<readonly number[]>(
    v.pipe(
      v.string(),
      v.regex(/^(\d+(,\d+)*)?$/),
      v.transform(joined => arrange([...new Set(readIds(joined))])),
    ),
    join,
  );

/** Every section of the menu has to stay reachable: those that the stored order lacks follow it. */
export const allSections = order(stored => {
  const offered = PreferencesState.getBoardGameTabOrdered();
  // The user's order comes first, without unknown indexes. With [1, 4, 2, 3] on offer and 3,9,1
  // stored, 9 is dropped and the result is [3, 1, 4, 2].
  return [...new Set([...stored.filter(index => offered.includes(index)), ...offered])];
});

/**
 * Sections that the stored order lacks are not added, because here the user may hide some.
 */
const someSections = (offered: readonly number[], otherwise: readonly number[]) =>
  order(stored => {
    const known = stored.filter(index => offered.includes(index));
    // A list of which nothing is left would show an empty page, so the default takes its place.
    return known.length > 0 ? known : otherwise;
  });

export const gameSections = someSections(
  PreferencesState.getAllSectionGameTabOrdered(),
  PreferencesState.getSectionGameTabOrdered(),
);

export const dashboardSpaces = someSections(
  PreferencesState.getAllDashboard(),
  PreferencesState.getDashboardOrdered(),
);

/**
 * A missing key and a null both read as null; only a string goes through `getDate`.
 */
const date = v.nullish(v.pipe(v.string(), v.transform(getDate)), null);

/**
 * The writer mirrors the schema: the range goes back to its index and the days to text, while a
 * day that is null skips the conversion.
 */
export const period = kind<PlayRangeState>(
  v.object({ playRange: memberOf(PlayRange), fromDay: date, fromToDay1: date, fromToDay2: date }),
  ({ playRange, fromDay, fromToDay1, fromToDay2 }) => ({
    playRange: PlayRange.indexOf(playRange),
    fromDay: fromDay && getStringDB(fromDay),
    fromToDay1: fromToDay1 && getStringDB(fromToDay1),
    fromToDay2: fromToDay2 && getStringDB(fromToDay2),
  }),
);

/**
 * The nullish fields may be absent from the stored JSON and then read as null. The others are
 * required, and keys not named here are dropped.
 */
const player = v.object({
  id: wholeNumber,
  name: v.string(),
  color: v.nullish(v.string(), null),
  me: v.boolean(),
  image: v.nullish(v.string(), null),
  bggUsername: v.nullish(v.string(), null),
  isAnonymous: v.boolean(),
  isAutoma: v.boolean(),
  countPlays: v.nullish(wholeNumber, null),
  winner: v.nullish(v.boolean(), null),
});

export const miniAppGames = kind<MiniAppGamesState>(
  v.object({
    miniApps: v.array(v.object({ miniAppId: v.string(), bggIds: v.array(wholeNumber) })),
  }),
);

/**
 * `playId` may be null, but the key itself must be there: `nullable`, unlike `nullish`, refuses a
 * missing value.
 */
export const lifePoints = kind<LifePointMiniAppState>(
  v.object({
    playId: v.nullable(wholeNumber),
    players: v.array(v.object({ player, lifeHero: wholeNumber, lifeSecondary: wholeNumber })),
    showLifeSecondary: v.boolean(),
    configured: v.boolean(),
  }),
);

export const infoPublishers = kind<readonly InfoPublisher[]>(v.array(InfoPublisher));

const nekoLevel = v.object({
  byDeliver: wholeNumber,
  completedCard: wholeNumber,
  sushiNoDeliver: wholeNumber,
  cardAnyDeliver: wholeNumber,
  emptyCard: wholeNumber,
});

export const nekoSheets = kind<readonly NekoSyndicatePointPlayerMiniAppState[]>(
  v.array(
    v.object({
      resultId: wholeNumber,
      level1: nekoLevel,
      level2: nekoLevel,
      level3: nekoLevel,
      level4: nekoLevel,
      mission1: wholeNumber,
      mission2: wholeNumber,
      mission3: wholeNumber,
    }),
  ),
);

/** Older versions knew only the first two values, and still read what is written while it rests. */
export const countdown = kind<CountdownAppState>(
  v.object({
    duration: v.pipe(wholeNumber, v.minValue(1)),
    soundAtTheEnd: v.boolean(),
    endsAt: v.nullish(wholeNumber, null),
    left: v.nullish(wholeNumber, null),
  }),
  ({ endsAt, left, ...settings }) => ({
    ...settings,
    ...(endsAt !== null && { endsAt }),
    ...(left !== null && { left }),
  }),
);
