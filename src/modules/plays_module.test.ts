/*
 * Restores a small log into a fresh app and checks what PlaysModule.getAllPlays makes of it. Two
 * of its rows point at records that are not in the backup, so the gaps in the joins are tested
 * along with the joins.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { GameRepository } from '#/models/repository/game_repository';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  // Comes before testApp, so that errors logged while the app starts are muted too.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  app = await testApp();
});

describe('reading plays', () => {
  const game = (id: number) => ({ ...GameRepository.empty(), id, name: `Game ${id}` });
  const player = (id: number) => ({ id, name: `Player ${id}`, me: 0 });
  // result(1, 1, 1, 2) puts player 1 of play 1 in seat 2, while result(3, 1, 3, 1) puts player 3
  // in seat 1. Ids and seats disagree, so sorting by id would fail the test.
  const result = (id: number, playId: number, playerId: number, seatOrder: number) => ({
    id,
    playId,
    playerId,
    seatOrder,
  });

  test('each has its own game, place and people in seat order, the newest is first', async () => {
    await app.repository.backupService.restoreBackup(
      testBackup({
        games: [game(1), game(2)],
        locations: [{ id: 5, name: 'Café' }],
        players: [player(1), player(2), player(3)],
        plays: [
          { id: 1, playDate: '2024-03-07', gameId: 1, locationId: 5 },
          { id: 2, playDate: '2024-03-08 20:00:00', gameId: 2 },
          { id: 3, playDate: '2024-03-09 20:00:00', gameId: 9 },
        ],
        playersPlays: [
          result(1, 1, 1, 2),
          result(2, 2, 2, 1),
          result(3, 1, 3, 1),
          result(4, 2, 8, 2),
        ],
      }),
    );

    const plays = await PlaysModule.getAllPlays(app);

    // One flat row for each play: id, game, place, then the names by seat. Play 2 has no
    // locationId, hence the null.
    const summary = plays.map(({ id, game, location, players }) => [
      id,
      game.name,
      location?.name ?? null,
      ...players.map(({ player }) => player.name),
    ]);
    // The game of the third play and a player of the second are gone.
    expect(summary).toEqual([
      [2, 'Game 2', null, 'Player 2'],
      [1, 'Game 1', 'Café', 'Player 3', 'Player 1'],
    ]);
  });
});
