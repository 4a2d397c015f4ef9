import { prepareToSort } from '#/extensions/string';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { SimpleBoardGame } from '#/models/simple_board_game';

export const sum = (numbers: readonly number[]): number =>
  numbers.reduce((total, number) => total + number, 0);

type Named = Readonly<{ name: string }>;

/** The first collator takes a while to create, so the start does not wait for it. */
let collator: Intl.Collator | null = null;

/** The order of people, places and all else that has a name: Álvaro, Bea, marta, Zoe; Day 2, Day 10. */
export function byName(a: Named, b: Named): number {
  collator ??= new Intl.Collator(undefined, { numeric: true });
  return collator.compare(a.name, b.name);
}

/** Cached, as thousands of games are sorted again and again. */
const titles = new WeakMap<Named, string>();

/** The title as lists sort it: "The Castles" under C, and "Unlock! 10" behind "Unlock! 2". */
export function titleToSort(game: Named): string {
  const known = titles.get(game);
  if (known !== undefined) return known;
  const title = prepareToSort(game.name)
    .toLowerCase()
    .replace(/\d+/g, digits => digits.padStart(6, '0'));
  titles.set(game, title);
  return title;
}

/** The order of games, in every list of them. */
export function byTitle(a: Named, b: Named): number {
  const title = titleToSort(a);
  const other = titleToSort(b);
  return title < other ? -1 : Number(title > other);
}

/** The entries by their key, in the order in which the keys first occur. */
export function groupBy<Item, Key>(
  list: readonly Item[],
  keyOf: (item: Item) => Key,
): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of list) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

/** The entries whose key an earlier entry has: an entry that stands there three times gives two. */
export function getDuplicatesBy<Item>(
  list: readonly Item[],
  keyOf: (item: Item) => unknown,
): Item[] {
  const seen = new Set<unknown>();
  return list.filter(item => {
    const key = keyOf(item);
    return seen.has(key) || !seen.add(key);
  });
}

/** "2–4, 6": runs of successive numbers, in the order given. */
export function asRange(numbers: readonly number[]): string {
  const runs: { first: number; last: number }[] = [];
  for (const number of numbers) {
    const run = runs.at(-1);
    if (run && number === run.last + 1) run.last = number;
    else runs.push({ first: number, last: number });
  }
  return runs.map(({ first, last }) => (first === last ? first : `${first}–${last}`)).join(', ');
}

/** Whether a weekday (1 is Monday) is among the chosen ones, which are flags from Monday on. */
export const recordPlaysDaysIsWeekday = (days: readonly boolean[], weekday: number): boolean =>
  days[weekday - 1] ?? false;

type Counted = Readonly<{ quantity: number }>;

/** One entry may stand for several plays, so plays are never counted by the length of a list. */
export const getQuantityPlays = (plays: readonly Counted[]): number =>
  sum(plays.map(({ quantity }) => quantity));

export const getQuantityWinPlays = (
  results: readonly (Counted & Readonly<{ winner: number }>)[],
): number => getQuantityPlays(results.filter(({ winner }) => winner === 1));

/** The plays that this player won, alone or with others. */
export const getPlaysWonBy = (
  plays: readonly PlayState[],
  winner: Pick<PlayerState, 'id'>,
): readonly PlayState[] =>
  plays.filter(({ players }) =>
    players.some(result => result.player.id === winner.id && result.winner),
  );

/** The pictures of games as BGG gives them; its hot list has small ones only. */
export const toSimpleBoardGame = (
  games: readonly Readonly<{ thumbnail: string; image?: string }>[],
): SimpleBoardGame[] =>
  games.map(({ thumbnail, image = thumbnail }) => ({ thumbnail, image, countPlays: null }));

/**
 * The list with `moved` in the place of `target`. Both name entries, so it works on lists that show only some
 * of them.
 */
export function moveTo<Item>(list: readonly Item[], moved: Item, target: Item): Item[] {
  const position = list.indexOf(target);
  return list.filter(item => item !== moved).toSpliced(position, 0, moved);
}
