/*
 * Restores a backup with broken references into a test application, runs `updateCampaigns` and
 * compares what it returns with the store and with the expected list.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateCampaigns } from '#/lists/campaigns';
import { testBackup } from '#/services/backup/test_backup';

test('campaigns keep their players in order; what has lost its game or player is left out', async () => {
  const app = await testApp();
  const createdDate = '2024-01-01';
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ id: 1, name: 'Harbour' }],
      players: [{ name: 'Zoe' }, { name: 'Adam' }],
      campaigns: [
        { id: 1, name: 'Storm', gameId: 1, completed: 0, createdDate },
        { id: 2, name: 'Lost', gameId: 9, completed: 0, createdDate },
        { id: 3, name: 'Calm', gameId: 1, completed: 1, createdDate },
      ],
      playerCampaigns: [
        { campaignId: 1, playerId: 2, score: 12, winner: 1 },
        { campaignId: 1, playerId: 9 },
        { campaignId: 1, playerId: 1 },
        { campaignId: 2, playerId: 1 },
      ],
    }),
  );
  // Game 9 and player 9 are not in the backup, so 'Lost' and one result of 'Storm' have nothing to
  // point to.
  const campaigns = await updateCampaigns(app);
  expect(campaigns).toEqual(app.store.getState().campaigns.campaigns);
  // Calm comes first by name despite its higher id, and stays although nobody has a result in it.
  // Adam, whose result was entered first, leads in Storm.
  expect(campaigns).toMatchObject([
    { name: 'Calm', completed: true, players: [] },
    {
      name: 'Storm',
      game: { name: 'Harbour' },
      players: [
        { player: { name: 'Adam' }, score: 12, winner: true },
        { player: { name: 'Zoe' }, score: null, winner: false },
      ],
    },
  ]);
});
