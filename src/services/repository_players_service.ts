import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { LeagueRepository } from '#/models/repository/league_repository';
import { MettingsRepository } from '#/models/repository/mettings_repository';
import { PlayerRepository } from '#/models/repository/player_repository';
import { PlayersCampaignRepository } from '#/models/repository/players_campaign_repository';
import type { Stored } from '#/models/repository/record';
import { DatabaseService } from '#/services/database_service';
import { Table } from '#/services/database_table';
import { replaceInIdLists } from '#/services/id_lists';
import { RepositoryPlaysService } from '#/services/repository_plays_service';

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

  /** Who becomes the owner of the device takes the mark from whoever had it. */
  async updatePlayer(player: PlayerRepository): Promise<number> {
    if (player.id === null) return 0;
    return this.transaction(async tx => {
      if (player.me === 1) await tx.#players.setAll({ me: 0 });
      return tx.#players.update(player);
    });
  }

  updatePlayerImage(id: number, image: string | null): Promise<number> {
    return this.#players.set(id, { image });
  }

  /** The player's results stay, for the caller to delete first. */
  deletePlayerById(id: number): Promise<number> {
    return this.#players.delete(id);
  }

  /** `id` turns out to be the same person as `survivorId`, who takes over all that names `id`. */
  async mergePlayers(id: number, survivorId: number): Promise<void> {
    if (id === survivorId) return;
    await this.transaction(async tx => {
      const { database } = tx;
      await new RepositoryPlaysService(database).updatePlayerPlayWithAnotherPlayer(id, survivorId);
      await tx.#campaignPlayers.setAll(
        { playerId: survivorId },
        `WHERE playerId = ? AND campaignId NOT IN
           (SELECT campaignId FROM PlayersCampaign WHERE playerId = ?)`,
        [id, survivorId],
      );
      await tx.#campaignPlayers.deleteAll('WHERE playerId = ?', [id]);
      await replaceInIdLists(database, LeagueRepository.table, 'players', id, survivorId);
      await replaceInIdLists(database, MettingsRepository.table, 'players', id, survivorId);
      await replaceInIdLists(
        database,
        ChallengeRepository.table,
        'playersLocalIds',
        id,
        survivorId,
      );
      const merged = await tx.#players.get(id);
      if (merged?.me === 1) await tx.#players.set(survivorId, { me: 1 });
      await tx.#players.delete(id);
    });
  }

  /** How often the player has played, as far as statistics are concerned; null for never. */
  getCountPlayerPlays(id: number): Promise<number | null> {
    return this.#countPlays(id);
  }

  getCountPlayerWinPlays(id: number): Promise<number | null> {
    return this.#countPlays(id, 'AND PlayersPlays.winner = 1');
  }

  #countPlays(id: number, condition = ''): Promise<number | null> {
    return this.database.number(
      `SELECT sum(ifnull(quantity, 1))
       FROM PlayersPlays JOIN Plays ON Plays.id = PlayersPlays.playId
       WHERE playerId = ? AND (noInStats IS NULL OR noInStats = 0) ${condition}`,
      [id],
    );
  }

  /** In one transaction: two first requests at once must not make two of them. */
  #firstOrNew(condition: string, player: PlayerRepository): Promise<Stored<PlayerRepository>> {
    return this.transaction(async tx => {
      const known = await tx.#players.first(`${condition} ORDER BY id`);
      return known ?? { ...player, id: await tx.#players.insert(player) };
    });
  }
}
