import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateChallenges } from '#/lists/challenges';
import { testBackup } from '#/services/test_backup';

let app: Awaited<ReturnType<typeof testApp>>;

const challenge = (name: string, challengeType: string, values: object) => ({
  name,
  challengeType,
  region: 'local',
  createdBy: '',
  createdDate: '2024-03-01',
  periodStart: '2024-03-01 00:00:00',
  periodEnd: '2024-03-31 00:00:00',
  ...values,
});

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Lighthouse', visible: 0 },
      ],
      players: [
        { id: 1, name: 'Zoe', me: 1 },
        { id: 2, name: 'Adam' },
      ],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-02-29 23:59:59' },
        { id: 2, gameId: 1, playDate: '2024-03-01' },
        { id: 3, gameId: 2, playDate: '2024-03-05 20:00:00', quantity: 2 },
        { id: 4, gameId: 2, playDate: '2024-03-06 20:00:00' },
        { id: 5, gameId: 1, playDate: '2024-03-31 23:00:00' },
      ],
      playersPlays: [
        { playId: 1, playerId: 1, score: 99 },
        { playId: 2, playerId: 1, score: 30 },
        { playId: 3, playerId: 1, score: 50 },
        { playId: 3, playerId: 2, score: 80 },
        { playId: 4, playerId: 2, score: 90 },
        { playId: 5, playerId: 1 },
      ],
      challenges: [
        challenge('eight plays', 'record_plays', { playsChallengeCount: 8 }),
        challenge('two games twice', 'games_x_times', {
          gamesChallengeCount: 2,
          playsChallengeCount: 2,
          gamesFilter: '2,1',
        }),
        challenge('hundred points', 'reach_score', { reachScore: 100 }),
        challenge('with Adam', 'record_plays', { playsChallengeCount: 8, playersLocalIds: '2' }),
      ],
    }),
  );
});
afterEach(() => {
  vi.useRealTimers();
});

const shown = async () => {
  await updateChallenges(app);
  const { challenges } = app.store.getState().challenges;
  return challenges.map(({ name, percentage }) => [name, percentage]);
};

test('count what the owner of the device played in their period, and nothing else', async () => {
  expect(await shown()).toEqual([
    ['eight plays', 50],
    ['two games twice', 100],
    ['hundred points', 50],
    ['with Adam', 25],
  ]);
});

test('belong to the owner of the device: without one there are none', async () => {
  await app.repository.playersService.deletePlayerById(1);
  expect(await shown()).toEqual([]);
});
