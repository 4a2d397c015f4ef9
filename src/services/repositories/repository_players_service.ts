import { PlayerRepository } from '#/models/repository/player_repository';
import { PlayersCampaignRepository } from '#/models/repository/players_campaign_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { forgetPictures, getUsedIds, replaceReferences } from '#/services/database/references';
import { DatabaseService } from '#/services/repositories/database_service';

const nobody: PlayerRepository = {
  id: null,
  name: '',
  color: null,
  me: 0,
  image: null,
  bggUsername: null,
  isAnonymous: 0,
  isAutoma: 0,
};

/**
 * The people at the table. Three rows are special: the owner of the device, the anonymous player
 * and the automa. The last two have no name and may sit in a play more than once.
 */
export class RepositoryPlayersService extends DatabaseService {
  readonly #players = new Table(this, PlayerRepository);
  readonly #campaignPlayers = new Table(this, PlayersCampaignRepository);

  /** The people, without the anonymous player and the automa. */
  getPlayers(): Promise<Stored<PlayerRepository>[]> {
    return this.#players.all('WHERE isAnonymous = 0 AND isAutoma = 0 ORDER BY name');
  }

  getAllPlayers(): Promise<Stored<PlayerRepository>[]> {
    return this.#players.all('ORDER BY name');
  }

  getPlayersByIds(ids: readonly number[]): Promise<Stored<PlayerRepository>[]> {
    return this.#players.all('WHERE id IN (SELECT value FROM json_each(?)) ORDER BY name DESC', [
      ids,
    ]);
  }

  getPlayerById(id: number): Promise<Stored<PlayerRepository> | null> {
    return this.#players.get(id);
  }

  getPlayerMe(): Promise<Stored<PlayerRepository> | null> {
    return this.#players.first('WHERE me = 1');
  }

  /** The first request makes it. */
  getAutomaPlayer(): Promise<Stored<PlayerRepository>> {
    return this.#firstOrNew('WHERE isAutoma = 1', { ...nobody, isAutoma: 1 });
  }

  /** The first request makes it. */
  getAnonymousPlayer(): Promise<Stored<PlayerRepository>> {
    return this.#firstOrNew('WHERE isAnonymous = 1', { ...nobody, isAnonymous: 1 });
  }

  addPlayer(player: PlayerRepository): Promise<number> {
    return this.#players.insert(player);
  }

  /** If the player becomes the owner of the device, the previous owner loses the mark. */
  async updatePlayer(player: PlayerRepository): Promise<number> {
    if (player.id === null) return 0;
    return this.transaction(async tx => {
      if (player.me === 1) await tx.#players.setAll({ me: 0 });
      return tx.#players.update(player);
    });
  }

  /** Makes somebody the owner of the device. */
  setMe(id: number): Promise<number> {
    return this.transaction(async tx => {
      await tx.#players.setAll({ me: 0 });
      return tx.#players.set(id, { me: 1 });
    });
  }

  updatePlayerImage(id: number, image: string | null): Promise<number> {
    return this.transaction(async tx => {
      await forgetPictures(tx.database, PlayerRepository.table, [id]);
      return tx.#players.set(id, { image });
    });
  }

  /** The player's plays stay, with everybody else. */
  deletePlayerById(id: number): Promise<number> {
    return this.#players.delete(id);
  }

  /** Players without plays whom nothing else refers to, except the owner of the device. */
  async getUnusedPlayers(): Promise<Stored<PlayerRepository>[]> {
    const used = await getUsedIds(this.database, PlayerRepository.table);
    return (await this.getPlayers()).filter(({ id, me }) => me !== 1 && !used.has(id));
  }

  /** Of these players, those that are still unused. */
  deleteUnusedPlayers(ids: readonly number[]): Promise<void> {
    return this.transaction(async tx => {
      const unused = await tx.getUnusedPlayers();
      for (const { id } of unused) if (ids.includes(id)) await tx.deletePlayerById(id);
    });
  }

  /** `id` turns out to be the same person as `survivorId`, who takes over all that names `id`. */
  async mergePlayers(id: number, survivorId: number): Promise<void> {
    if (id === survivorId) return;
    await this.transaction(async tx => {
      const inBoth = `campaignId IN (SELECT campaignId FROM PlayersCampaign WHERE playerId = ?)`;
      // A player who has a result in the same campaign keeps it, unless it is empty.
      await tx.#campaignPlayers.deleteAll(
        `WHERE playerId = ? AND score IS NULL AND ifnull(winner, 0) = 0 AND ${inBoth}`,
        [survivorId, id],
      );
      await tx.#campaignPlayers.deleteAll(`WHERE playerId = ? AND ${inBoth}`, [id, survivorId]);
      await replaceReferences(tx.database, PlayerRepository.table, new Map([[id, survivorId]]));
      const merged = await tx.#players.get(id);
      const survivor = await tx.#players.get(survivorId);
      await tx.#players.set(survivorId, {
        ...(merged?.me === 1 && { me: 1 }),
        image: survivor?.image || (merged?.image ?? null),
        // Under that name the next import would else bring the merged player back.
        bggUsername: survivor?.bggUsername || (merged?.bggUsername ?? null),
      });
      await tx.#players.delete(id);
    });
  }

  /** In one transaction: two first requests at once must not make two of them. */
  #firstOrNew(condition: string, player: PlayerRepository): Promise<Stored<PlayerRepository>> {
    return this.transaction(async tx => {
      const known = await tx.#players.first(`${condition} ORDER BY id`);
      return known ?? { ...player, id: await tx.#players.insert(player) };
    });
  }
}
