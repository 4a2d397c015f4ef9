/*
 * Joins the stored campaigns with their games, results and players into the states that are shown.
 * The rows are read first, then indexed by id, so that each campaign finds its parts without
 * another query. The finished list goes to `show` as an action and is also returned to the caller.
 */
import { byName, groupBy } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { CampaignState, PlayersCampaignState } from '#/models/campaign_state';
import { PlayerState } from '#/models/player_state';
import { readGamesByIds } from '#/modules/collection';
import type { Services } from '#/modules/services';
import { LoadCampaignsAction } from '#/store/campaigns';

/** All campaigns by name. One whose game is gone cannot be shown. */
export const updateCampaigns = reading(
  ['Campaign', 'PlayersCampaign', 'Player', 'BoardGame'],
  async (services: Services, show): Promise<readonly CampaignState[]> => {
    const campaigns = await readCampaigns(services);
    show(LoadCampaignsAction(campaigns));
    return campaigns;
  },
);

async function readCampaigns(services: Services): Promise<CampaignState[]> {
  const { campaignsService, playersService } = services.repository;
  const [campaigns, results, players] = await Promise.all([
    campaignsService.getCampaigns(),
    campaignsService.getPlayersCampaigns(),
    playersService.getAllPlayers(),
  ]);
  // This has to wait for the campaigns, as their rows say which games are needed.
  const games = await readGamesByIds(
    services,
    campaigns.map(({ gameId }) => gameId),
  );
  const gameOf = new Map(games.map(game => [game.id, game]));
  const playerOf = new Map(players.map(row => [row.id, PlayerState.fromRepository(row)]));
  const resultsOf = groupBy(results, ({ campaignId }) => campaignId);
  return campaigns.toSorted(byName).flatMap(campaign => {
    const game = gameOf.get(campaign.gameId);
    // A campaign without results gets an empty list. An empty array inside `flatMap` adds nothing,
    // which is how a result without its player, and below a campaign without its game, drops out.
    const standings = (resultsOf.get(campaign.id) ?? []).flatMap(result => {
      const player = playerOf.get(result.playerId);
      return player ? PlayersCampaignState.fromRepository(result, player) : [];
    });
    return game ? CampaignState.fromRepository(campaign, game, standings) : [];
  });
}
