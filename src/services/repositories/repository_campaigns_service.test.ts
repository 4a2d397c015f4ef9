/*
 * Replaces the players of one campaign and checks that scores, order and the other campaign
 * survive.
 */
import { expect, test, vi } from 'vitest';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryCampaignsService } from '#/services/repositories/repository_campaigns_service';

test('players who stay in a campaign keep their scores, in the chosen order', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  const campaigns = new RepositoryCampaignsService();
  await campaigns.replacePlayersOfCampaign(1, [10, 11]);
  await campaigns.replacePlayersOfCampaign(2, [11]);
  // Id 1 is the first row of the new database: player 10 in campaign 1.
  await campaigns.updatePlayerCampaign({ id: 1, score: 42, winner: 1 });

  await campaigns.replacePlayersOfCampaign(1, [12, 10]);
  // Rows are read by id, so player 10 must have been given a later id than 12.
  expect(await campaigns.getPlayerByCampaignId(1)).toMatchObject([
    { playerId: 12, score: null, winner: null },
    { playerId: 10, score: 42, winner: 1 },
  ]);
  expect(await campaigns.getPlayerByCampaignId(2)).toHaveLength(1);
});
