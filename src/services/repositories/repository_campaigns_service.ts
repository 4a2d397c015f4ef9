import { CampaignRepository } from '#/models/repository/campaign_repository';
import { PlayersCampaignRepository } from '#/models/repository/players_campaign_repository';
import type { Changes, Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** The campaigns and their players' standings. `RepositoryMettingsService` links plays to them. */
export class RepositoryCampaignsService extends DatabaseService {
  readonly #campaigns = new Table(this, CampaignRepository);
  readonly #players = new Table(this, PlayersCampaignRepository);

  getCampaigns(): Promise<Stored<CampaignRepository>[]> {
    return this.#campaigns.all('ORDER BY name');
  }

  addCampaign(campaign: CampaignRepository): Promise<number> {
    return this.#campaigns.insert(campaign);
  }

  /** Columns that are not given stay as they are. */
  updateCampaign({ id, ...changes }: Changes<CampaignRepository>): Promise<number> {
    return this.#campaigns.set(id, changes);
  }

  /** Its plays stay. */
  deleteCampaignById(id: number): Promise<number> {
    return this.#campaigns.delete(id);
  }

  getPlayerByCampaignId(campaignId: number): Promise<Stored<PlayersCampaignRepository>[]> {
    return this.#players.all('WHERE campaignId = ? ORDER BY id', [campaignId]);
  }

  getPlayersCampaigns(): Promise<Stored<PlayersCampaignRepository>[]> {
    return this.#players.all();
  }

  updatePlayerCampaign({ id, ...changes }: Changes<PlayersCampaignRepository>): Promise<number> {
    return this.#players.set(id, changes);
  }

  /** Players who stay in the campaign keep their score and the winner's mark. */
  replacePlayersOfCampaign(campaignId: number, playerIds: readonly number[]): Promise<void> {
    return this.transaction(async tx => {
      const before = await tx.getPlayerByCampaignId(campaignId);
      await tx.deletePlayersCampaignsByCampaignId(campaignId);
      // All are written anew, as their order is that of their ids.
      await tx.#players.insertAll(
        playerIds.map(
          playerId =>
            before.find(player => player.playerId === playerId) ?? {
              id: null,
              campaignId,
              playerId,
              score: null,
              winner: null,
            },
        ),
      );
    });
  }

  deletePlayersCampaignsByCampaignId(campaignId: number): Promise<number> {
    return this.#players.deleteAll('WHERE campaignId = ?', [campaignId]);
  }
}
