/*
 * Checks the game nights and their links to plays, with a new memory database for each test. Rows
 * are therefore numbered from 1, and several tests name them by id without asking. The main
 * concerns are that activating one night deactivates the others in the same transaction, that a
 * game enters a night's list once, and that unlinking a play from one group leaves its other
 * links.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { MettingsRepository } from '#/models/repository/mettings_repository';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryMettingsService } from '#/services/repositories/repository_mettings_service';

let mettings: RepositoryMettingsService;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  mettings = new RepositoryMettingsService();
});

const friday: MettingsRepository = {
  id: null,
  name: 'Friday',
  players: '1,2',
  locationId: null,
  games: '3,7',
  active: 0,
  finished: 0,
  initialDate: null,
};

describe('the active game night', () => {
  const active = async () =>
    (await mettings.getMettings()).filter(each => each.active === 1).map(({ name }) => name);

  beforeEach(async () => {
    await mettings.addMettings({ ...friday, active: 1 });
    await mettings.addMettings({ ...friday, name: 'Sunday' });
  });

  test('is the last one that was made active', async () => {
    await mettings.updateMettings({ ...friday, id: 2, name: 'Sunday', active: 1 });
    expect(await active()).toEqual(['Sunday']);
    // `friday` carries `active: 0`, so this update leaves the other rows alone and Sunday stays
    // active.
    await mettings.updateMettings({ ...friday, id: 1, finished: 1 });
    expect(await active()).toEqual(['Sunday']);
  });

  test('stays active when another one cannot be stored', async () => {
    // The other nights are deactivated before this row is written, so the missing name fails
    // halfway and the rollback has to give Friday its mark back.
    const nameless = { ...friday, id: 2, name: null as never, active: 1 };
    await expect(mettings.updateMettings(nameless)).rejects.toThrow('name');
    expect(await active()).toEqual(['Friday']);
  });
});

// Stored list, game, rows changed, list afterwards. The empty list must give "9" and not ",9".
test.each([
  ['3,7', 7, 0, '3,7'],
  ['3,7', 9, 1, '3,7,9'],
  ['', 9, 1, '9'],
])('of "%s", the game %i is added %i times', async (games, gameId, changes, expected) => {
  const id = await mettings.addMettings({ ...friday, games });
  expect(await mettings.updateMettingGame(id, gameId)).toBe(changes);
  expect(await mettings.getMettingById(id)).toMatchObject({ games: expected });
  expect(await mettings.updateMettingGame(id + 1, gameId)).toBe(0);
});

test('a play keeps its other links when one is taken away', async () => {
  // Inserted out of order: as text, a date without a time sorts before the same date with one, so
  // newest first is 2, 3, 1.
  for (const date of ['2024-03-01', '2024-03-02 20:00:00', '2024-03-01 20:00:00']) {
    await mettings.database.run('INSERT INTO Plays (playDate, gameId) VALUES (?, 1)', [date]);
  }
  for (const id of [1, 2, 3]) {
    await mettings.updatePlayMettingId(id, 5);
    await mettings.updatePlayLeagueId(id, 6);
  }
  expect(await mettings.updatePlaysCampaignId([], 7)).toBe(0);
  expect(await mettings.updatePlaysCampaignId([1, 2, 3], 7)).toBe(3);

  await mettings.removeMettingInPlayId(1);
  await mettings.removeLeagueInPlayId(2);
  await mettings.removeCampaignInPlayId(3);
  const ids = async () => ({
    metting: (await mettings.getPlaysByMetting(5)).map(({ id }) => id),
    league: (await mettings.getPlaysByLeague(6)).map(({ id }) => id),
    campaign: (await mettings.getPlaysByCampaign(7)).map(({ id }) => id),
  });
  // Each list is 2, 3, 1 without the one play that was unlinked from it.
  expect(await ids()).toEqual({ metting: [2, 3], league: [3, 1], campaign: [2, 1] });
  expect(await mettings.getPlaysByLeague(6)).toHaveLength(2);
});
