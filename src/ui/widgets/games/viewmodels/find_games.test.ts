/*
 * Pins the ranking of the game search, its fallback to all games and the choice of the last played
 * ones, on plain records. `log` is in alphabetical order, so a different order in a result comes
 * from the ranking.
 */
import { expect, test } from 'vitest';
import type { StoredGame } from '#/models/game_state';
import { testGame } from '#/models/test_records';
import { findGames, findGamesInPart, lastPlayedGames } from './find_games';

const game = (name: string, lastPlay: string | null = null) => testGame(1, { name, lastPlay });
const names = (games: readonly StoredGame[]) => games.map(({ name }) => name);

const log = ['Bongo', 'CAFÉ', 'Go', 'Gold River', 'Let’s Go', 'Ticket to Ride: Europe'].map(name =>
  game(name),
);

// For "go" the distances are 0 for Go, 1 for Gold River, 2 for Let’s Go and 3 for Bongo.
test.each([
  ['the likeliest come first', 'go', ['Go', 'Gold River', 'Let’s Go', 'Bongo']],
  ['capitals and accents do not matter', 'cafe', ['CAFÉ']],
  ['punctuation does not matter', 'ride europe', ['Ticket to Ride: Europe']],
  ['a text without letters finds everything', ' :? ', names(log)],
  ['what is not there is not found', 'gold rivers', []],
])('%s', (_, text, found) => {
  expect(names(findGames(log, text))).toEqual(found);
});

test('a game that is not among those of tonight is found among all', () => {
  // Holds Bongo, CAFÉ and Go. Since "go" matches there, Gold River is not added from the full log.
  const tonight = log.slice(0, 3);
  expect(findGamesInPart(tonight, log, 'go')).toMatchObject({
    games: [{ name: 'Go' }, { name: 'Bongo' }],
    inPart: true,
  });
  expect(findGamesInPart(tonight, log, 'gold')).toMatchObject({
    games: [{ name: 'Gold River' }],
    inPart: false,
  });
  expect(findGamesInPart([], log, '')).toEqual({ games: log, inPart: false });
});

test('the games of the last evenings are at hand, the latest first', () => {
  // The dates are compared as text, so on the same day the one with a time counts as later.
  const games = [
    game('Old', '2019-01-01 20:00:00'),
    game('Never'),
    game('Today', '2024-05-05 20:00:00'),
    game('Imported', '2024-05-05'),
  ];
  expect(names(lastPlayedGames(games, 2))).toEqual(['Today', 'Imported']);
});
