/*
 * Checks the lines of text that describe a game night and the way from a stored row to state and
 * back. The texts depend on the current year, so those tests set the clock to June 2024, and the
 * real one returns after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { GameState } from '#/models/game_state';
import { MettingState } from '#/models/metting_state';
import { PlayerState } from '#/models/player_state';
import { GameRepository } from '#/models/repository/game_repository';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';

const club = { id: 3, name: 'Club', color: null, countPlays: null };

afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['2024-05-04 19:00:00', club, 'May 4 · Club'],
  ['2023-05-04 19:00:00', null, 'May 4, 2023'],
  [null, club, 'Club'],
  [null, null, ''],
])('a game night on %s at %o reads "%s"', (initialDate, location, subtitle) => {
  // Only Date is faked, so timers keep running as usual. With 2024 as the present, a date in 2023
  // must show its year.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-06-10T12:00:00') });
  expect(MettingState.getSubtitle(testTexts(), { initialDate, location })).toBe(subtitle);
});

// The date is left out when the name already says it, as in the first case. A finished night of
// another year shows it all the same, since the name lacks the year. "May 14" contains the letters
// of "May 1", but its number is 14 and not 1, so the date stays.
test.each([
  ['Game night on May 4', '2025-05-04 19:00:00', false, 'Club | 0 games'],
  ['Game night on May 4', '2023-05-04 19:00:00', true, 'May 4, 2023 · Club | 0 games'],
  ['Game night on May 14', '2024-05-01 19:00:00', false, 'May 1 · Club | 0 games'],
  ['Spring', '2024-05-04 19:00:00', false, 'May 4 · Club | 0 games'],
])('below "%s" of %s, finished: %s, stands "%s"', (name, initialDate, finished, facts) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-06-10T12:00:00') });
  const members = { players: [], games: [], location: club };
  const metting = { id: 1, name, initialDate, active: false, finished, ...members };
  expect(MettingState.getFacts(testTexts(), metting)).toBe(facts);
});

test('a game night is written as it was read', () => {
  const row = {
    id: 1,
    name: 'Friday',
    players: '7,5',
    locationId: 3,
    games: '9',
    active: 1,
    finished: 0,
    initialDate: '2024-05-04 19:00:00',
  };
  // The rows hold nothing but an id because only the ids are written back. They stand in the order
  // of '7,5', which the written text must repeat.
  const players = [7, 5].map(id => PlayerState.fromRepository({ id } as Stored<PlayerRepository>));
  const games = [GameState.fromRepository({ ...GameRepository.empty(), id: 9 })];
  const metting = MettingState.fromRepository(row, games, club, players);
  expect(MettingState.toRepository(metting)).toEqual(row);
});
