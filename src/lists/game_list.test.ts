/*
 * Checks how a list of games is narrowed, sorted and searched by people, with three games that
 * differ in status, numbers and spelling. Several of their values are left out on purpose of the
 * cases, as unknown values have rules of their own.
 */
import { expect, test } from 'vitest';
import { arrangeGames, findByPeople } from '#/lists/game_list';
import type { GameState } from '#/models/game_state';
import { testGame } from '#/models/test_records';
import { BoardGamesState } from '#/store/games';

const games: readonly GameState[] = [
  testGame(1, {
    name: 'The Crew',
    minPlayers: 3,
    maxPlayers: 5,
    maxPlayTime: 20,
    minAge: 10,
    rankBoardgame: 50,
    tags: ['tricks', 'short'],
    countPlays: 4,
    lastPlay: '2024-03-07 18:00:00',
    designers: 'Ana Núñez, Bo Li',
  }),
  testGame(2, {
    name: 'Álamo - Duel',
    own: false,
    wishlist: true,
    minPlayers: 2,
    maxPlayers: 2,
    maxPlayTime: 45,
    minAge: 14,
    rankBoardgame: 0,
    tags: ['short'],
    countPlays: 0,
    artists: 'Ana Nunez',
  }),
  testGame(3, {
    name: 'Crew, The: Storm',
    expansion: true,
    prevowned: true,
    rankBoardgame: 7,
    countPlays: 9,
    lastPlay: '2024-03-01',
  }),
];
/**
 * Starts from the initial settings, so each case names just the settings that it changes.
 */
const names = (settings: Partial<BoardGamesState>) =>
  arrangeGames(games, { ...BoardGamesState.init(), ...settings }).map(({ name }) => name);

const [crew, duel, storm] = ['The Crew', 'Álamo - Duel', 'Crew, The: Storm'];

test.each<[string, Partial<BoardGamesState>, (string | undefined)[]]>([
  ['nothing', {}, [duel, crew, storm]],
  [
    'any of several statuses',
    { searchAll: false, searchWishlist: true, searchPrevowned: true },
    [duel, storm],
  ],
  ['the base games', { showExpansion: false }, [duel, crew]],
  ['every chosen tag', { tags: ['short', 'tricks'] }, [crew]],
  ['the number of players, where an unknown one fits', { numberOfPlayersFilter: 2 }, [duel, storm]],
  ['time and age, where unknown ones fit', { timeFilter: 30, ageFilter: 12 }, [crew, storm]],
])('the collection is narrowed to %s', (_, settings, expected) => {
  // With 2 players The Crew drops out, as it needs 3, while Storm stays because its numbers are
  // not known.
  expect(names(settings)).toEqual(expected);
});

test.each<[BoardGamesState['order'], (string | undefined)[], (string | undefined)[]]>([
  ['NAME', [duel, crew, storm], [storm, crew, duel]],
  ['COUNT_PLAYS', [duel, crew, storm], [storm, crew, duel]],
  ['LAST_PLAY', [duel, storm, crew], [crew, storm, duel]],
  // What is unknown sorts last.
  ['RANK', [storm, crew, duel], [crew, storm, duel]],
  ['PLAYERS', [duel, crew, storm], [crew, duel, storm]],
  ['RATING', [crew, duel, storm], [crew, duel, storm]],
])('sorts by %s in both directions', (order, ascending, descending) => {
  // For RATING no game has a value, so all keys are equal and both directions keep the given
  // order. LAST_PLAY differs from RANK: a game without a play counts as very old and moves to the
  // other end when the direction turns.
  expect(names({ order })).toEqual(ascending);
  expect(names({ order, orderAsc: false })).toEqual(descending);
});

test('finds people however they are typed', () => {
  // One name is a designer with accents, the other an artist without them, and both are found.
  // Titles are not searched, so "crew" finds nobody.
  expect(findByPeople(games, 'núñez').map(({ name }) => name)).toEqual([crew, duel]);
  expect(findByPeople(games, 'crew')).toEqual([]);
  expect(findByPeople(games, ' ')).toEqual(games);
});
