/*
 * Checks that a play survives the way into a scanned code and back, and that unusable texts are
 * turned down. The helpers make a play with only the fields a code is built from; the smallest
 * valid code serves as the base that later cases extend or spoil.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import { QRCode } from '#/models/qr_code';
import { LogsModule } from '#/platform/logs_module';

// Puts the real logging function back after a test that has replaced it.
afterEach(() => {
  vi.restoreAllMocks();
});

const player = (values: Partial<PlayerState>) => ({
  player: { name: '', bggUsername: null, ...values },
  score: 12,
  winner: null,
  startPlayer: true,
  seatOrder: null,
  color: 'Rot',
});

const play = (bggId: number | null) =>
  ({
    playDate: '2024-03-01 20:15:00',
    game: { bggId },
    location: null,
    online: false,
    length: null,
    incomplete: false,
    players: [player({ name: 'Ann' }), player({ isAnonymous: true }), player({ isAutoma: true })],
    quantity: 2,
  }) as unknown as PlayState;

test('a play travels whole, and nameless players keep a name that is known everywhere', () => {
  const code = QRCode.fromPlayState(play(13));
  if (code === null) throw new Error('no code');
  expect(code.players.map(({ name }) => name)).toEqual(['Ann', 'Anonymous player', 'Automa']);
  // Equality holds because absent values are written as null and read back as null, and the date
  // already has its time.
  expect(QRCode.toQRCode(QRCode.toJsonString(code))).toEqual(code);
});

// Both null and 0 mean that there is no BGG id.
test.each([null, 0])('a play of a game with the BGG id %s has no code', bggId => {
  expect(QRCode.fromPlayState(play(bggId))).toBeNull();
});

const least = { playDate: '2024-03-01', gameBggId: 13, online: false, players: [{ name: 'Ann' }] };

// Missing fields come back as null, and a date without a time gets midnight.
test('what a play may lack, its code may lack', () => {
  expect(QRCode.toQRCode(JSON.stringify(least))).toMatchObject({
    playDate: '2024-03-01 00:00:00',
    length: null,
    quantity: null,
    players: [{ name: 'Ann', score: null, winner: null }],
  });
});

test.each(['quantity', 'length'] as const)('a %s that nobody can reach is left out', name => {
  const read = (number: number) =>
    QRCode.toQRCode(JSON.stringify({ ...least, [name]: number }))?.[name];
  // The last number is still a valid integer, but lies above the limit of 100,000. It becomes
  // null, and the rest of the code is still accepted.
  expect([2, 300, Number.MAX_SAFE_INTEGER].map(read)).toEqual([2, 300, null]);
});

// Some of these are not JSON, "null" is JSON but no object, and the others each spoil one field.
// JSON.stringify drops the undefined players altogether.
test.each([
  '',
  'https://example.org',
  'null',
  JSON.stringify({ ...least, playDate: 'yesterday' }),
  JSON.stringify({ ...least, playDate: '2024-02-30' }),
  JSON.stringify({ ...least, gameBggId: '13' }),
  JSON.stringify({ ...least, gameBggId: 0 }),
  JSON.stringify({ ...least, players: undefined }),
  JSON.stringify({ ...least, players: [{ name: 'Ann', score: 1.5 }] }),
])('%s is no play, and the log does not repeat it', text => {
  const logged = vi.spyOn(LogsModule, 'logErrorToDataBase').mockReturnValue();
  expect(QRCode.toQRCode(text)).toBeNull();
  // The message is compared as well, so an error that quoted the scanned text would fail here.
  expect(logged).toHaveBeenCalledExactlyOnceWith(new Error('The scanned code is no play'));
});
