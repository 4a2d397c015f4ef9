/*
 * Restores a log of seven plays, most of them odd in some way, into a memory database, then checks
 * which plays the maintenance service names and how many it counts.
 */
import { expect, test } from 'vitest';
import { testBackup } from '#/services/backup/test_backup';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryService } from '#/services/repositories/repository_service';

test('each oddity names the plays that have it', async () => {
  useMemoryDatabase();
  const repository = new RepositoryService();
  // The id doubles as the day, so a higher id is a newer play and comes first in the lists of
  // oddities.
  const play = (id: number, values: object = {}) => ({
    id,
    gameId: 1,
    playDate: `2024-03-0${id}`,
    bggPlayId: id,
    ...values,
  });
  const results = (playId: number, ...winners: number[]) =>
    winners.map(winner => ({ playId, playerId: 1, winner }));
  await repository.backupService.restoreBackup(
    testBackup({
      games: [{ id: 1, name: 'Harbour' }],
      players: [{ id: 1, name: 'Ana' }],
      plays: [
        play(1),
        play(2, { quantity: 3 }),
        play(3, { online: 1, bggPlayId: 0 }),
        play(4, { noInStats: 1, bggPlayId: null }),
        play(5),
        play(6, { gameId: 0 }),
        play(7, { gameId: 99 }),
      ],
      playersPlays: [
        ...results(1, 0, 1),
        ...results(2, 0, 0),
        ...results(3, 0),
        ...results(4, 0, 0),
        // No player of the fifth one is known.
      ],
    }),
  );
  const { maintenanceService } = repository;
  // Plays 6 and 7 have no players either, but the join with BoardGame drops them. `withoutWinner`
  // adds up quantities: 1 for play 5, 1 for play 3 and 3 for play 2 make 5, while `noInStats`
  // keeps play 4 out. `repeated` counts entries, so play 2 gives 1.
  expect(await maintenanceService.getOddPlays()).toEqual({
    repeated: { ids: [2], countPlays: 1 },
    withoutPlayers: { ids: [5], countPlays: 1 },
    notOnBgg: { ids: [4, 3], countPlays: 2 },
    online: { ids: [3], countPlays: 1 },
    noInStats: { ids: [4], countPlays: 1 },
    withoutWinner: { ids: [5, 3, 2], countPlays: 5 },
  });
  expect(await maintenanceService.getPlaysWithoutGame()).toEqual({ ids: [6, 7], countPlays: 2 });
});
