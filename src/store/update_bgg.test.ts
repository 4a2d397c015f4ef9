/*
 * Checks how `UpdateBGGState` compares BGG's lists with the local ones, without a store or a
 * database. Small builders make the entries, `compare` puts them into an otherwise empty state,
 * and the selectors are called on it directly. The cases cover duplicates, entries on one side
 * only, changes under way, and when an import has to come first.
 */
import { expect, test } from 'vitest';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { eachStatus } from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import { GameRepository } from '#/models/repository/game_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import { type Conflict, UpdateBGGState } from '#/store/update_bgg';

const item = (id: number, collid: number, values: Partial<ItemRef> = {}): ItemRef => ({
  id,
  collid,
  type: 'boardgame',
  yearPublished: 1995,
  name: `Game ${id}`,
  image: '',
  thumbnail: '',
  ...eachStatus(status => status === 'own'),
  wishlistpriority: 3,
  average: 0,
  rankBoardgame: 0,
  comment: '',
  rating: 0,
  lastmodified: '2024-03-07 20:00:00',
  ...values,
});

/**
 * A `bggCollId` of null marks a game that has no entry on BGG, which decides whether its absence
 * there counts as a removal.
 */
const game = (bggId: number, bggCollId: number | null, values: Partial<GameRepository> = {}) => ({
  ...GameRepository.empty(),
  name: `Game ${bggId}`,
  bggId,
  bggCollId,
  own: 1,
  wishlistpriority: 3,
  ...values,
});

/**
 * The cast suffices because the selectors read nothing but the `id` of a play on BGG.
 */
const playRef = (id: number) => ({ id }) as PlayRef;
const play = (bggPlayId: number | null) =>
  PlaysRepository.fromMap({ playDate: '2024-03-07', gameId: 1, bggPlayId });

/**
 * Fields that are not given stay empty, so a test sees no differences but those it names.
 */
const compare = (values: Partial<UpdateBGGState>) => ({ ...UpdateBGGState.init(), ...values });

test('both sides are in step when they name the same games and plays', () => {
  const same = compare({
    // A game owned twice and a play that is there twice do not count as a difference.
    items: [item(13, 1), item(13, 2), item(14, 3)],
    games: [game(13, 2), game(14, null)],
    playsRef: [playRef(7), playRef(7)],
    plays: [play(7), play(7)],
  });
  expect(UpdateBGGState.hasSameEntries(same)).toBe(true);
  // Items are matched by game id, not by `collid`: 13 comes twice, and the second entry is the one
  // reported.
  expect(UpdateBGGState.getGamesDuplicatesInBGG(same)).toEqual([item(13, 2)]);
  expect(UpdateBGGState.getPlaysDuplicatesInBGG(same)).toEqual([playRef(7)]);
  expect(UpdateBGGState.getPlaysDuplicatesInLocal(same)).toEqual([play(7)]);
});

test('each side names what the other one lacks', () => {
  const state = compare({
    items: [item(13, 1), item(14, 2)],
    games: [game(14, 2), game(15, null)],
    playsRef: [playRef(7), playRef(8)],
    plays: [play(8), play(9), play(null), play(null)],
  });
  expect(UpdateBGGState.getGamesOnlyInBGG(state)).toEqual([item(13, 1)]);
  expect(UpdateBGGState.getGamesOnlyInLocal(state).map(({ bggId }) => bggId)).toEqual([15]);
  expect(UpdateBGGState.getPlaysOnlyInBGG(state)).toEqual([playRef(7)]);
  // A play without a BGG id cannot match anything, so both of them are listed beside 9, while 8 is
  // on both sides.
  expect(UpdateBGGState.getPlaysOnlyInLocal(state)).toEqual([play(9), play(null), play(null)]);
  // Two plays without a BGG id are not duplicates of each other.
  expect(UpdateBGGState.getPlaysDuplicatesInLocal(state)).toEqual([]);
  expect(UpdateBGGState.hasSameEntries(state)).toBe(false);
});

const conflict = (kind: Conflict['kind'], id: number): Conflict => ({
  ...{ kind, id, name: 'Azul', date: null, quantity: 1, texts: ['own'], isBehind: false },
});

test('a change that is on its way is no conflict', () => {
  const sent = { refusal: null, account: null, isTaken: true };
  const waiting = { kind: 'play', id: 7, name: 'Azul', ...sent } as const;
  // Both conflicts have the id 7, but the waiting change is a play. Ids are compared within one
  // kind, so the game's conflict remains.
  const state = compare({
    conflicts: [conflict('play', 7), conflict('game', 7)],
    waiting: [waiting],
  });
  expect(UpdateBGGState.getConflicts(state, 'play')).toEqual([]);
  expect(UpdateBGGState.getConflicts(state, 'game')).toHaveLength(1);
});

// The last value of a row tells whether an import must come first. Game 14 counts as gone with a
// `bggCollId` of 2, but not with null; with no items at all, even game 13 with its `bggCollId`
// does not count.
test.each<[string, Partial<UpdateBGGState>, boolean]>([
  ['a play that is only on BGG', { playsRef: [playRef(7)] }, true],
  ['a play that says something else there', { conflicts: [conflict('play', 1)] }, true],
  ['a game that has left BGG', { items: [item(13, 1)], games: [game(13, 1), game(14, 2)] }, true],
  [
    'a game that never was on BGG',
    { items: [item(13, 1)], games: [game(13, 1), game(14, null)] },
    false,
  ],
  ['a game, of an empty collection', { games: [game(13, 1)] }, false],
  ['a play that is only here', { plays: [play(null)] }, false],
])('an import comes first for %s: %s', (_, values, isFirst) => {
  expect(UpdateBGGState.isBehindBGG(compare(values))).toBe(isFirst);
  // This is false in every row, since entries that are only here also break the match, even where
  // no import is needed.
  expect(UpdateBGGState.hasSameEntries(compare(values))).toBe(false);
});
