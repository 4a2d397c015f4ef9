import { MettingsRepository } from '#/models/repository/mettings_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import type { Changes, Stored } from '#/models/repository/record';
import { readIds } from '#/models/stored_values';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** The game nights, and the links of plays to a game night, a league or a campaign. */
export class RepositoryMettingsService extends DatabaseService {
  readonly #mettings = new Table(this, MettingsRepository);
  readonly #plays = new Table(this, PlaysRepository);

  getMettings(): Promise<Stored<MettingsRepository>[]> {
    return this.#mettings.all('ORDER BY name');
  }

  getMettingById(id: number): Promise<Stored<MettingsRepository> | null> {
    return this.#mettings.get(id);
  }

  addMettings(metting: MettingsRepository): Promise<number> {
    return this.#mettings.insert(metting);
  }

  /** Columns that are not given stay as they are. At most one game night is active. */
  updateMettings({ id, ...changes }: Changes<MettingsRepository>): Promise<number> {
    return this.transaction(async tx => {
      if (changes.active === 1) await tx.#mettings.setAll({ active: 0 });
      return tx.#mettings.set(id, changes);
    });
  }

  /** Notes that the game was played there. Gives 0 when that was known. */
  updateMettingGame(id: number, gameId: number): Promise<number> {
    return this.transaction(async tx => {
      const metting = await tx.getMettingById(id);
      const games = readIds(metting?.games ?? null);
      if (!metting || games.includes(gameId)) return 0;
      return tx.#mettings.set(id, { games: [...games, gameId].join(',') });
    });
  }

  /** Its plays stay. */
  deleteMettingById(id: number): Promise<number> {
    return this.#mettings.delete(id);
  }

  // The plays of each, newest first.

  getPlaysByMetting(mettingId: number): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all('WHERE mettingId = ? ORDER BY playDate DESC', [mettingId]);
  }

  getPlaysByLeague(leagueId: number): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all('WHERE leagueId = ? ORDER BY playDate DESC', [leagueId]);
  }

  getPlaysByCampaign(campaignId: number): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all('WHERE campaignId = ? ORDER BY playDate DESC', [campaignId]);
  }

  // Linking plays.

  updatePlayMettingId(playId: number, mettingId: number): Promise<number> {
    return this.#plays.set(playId, { mettingId });
  }

  updatePlayLeagueId(playId: number, leagueId: number): Promise<number> {
    return this.#plays.set(playId, { leagueId });
  }

  updatePlayCampaignId(playId: number, campaignId: number): Promise<number> {
    return this.#plays.set(playId, { campaignId });
  }

  updatePlaysCampaignId(playIds: readonly number[], campaignId: number): Promise<number> {
    return this.#plays.setAll({ campaignId }, 'WHERE id IN (SELECT value FROM json_each(?))', [
      playIds,
    ]);
  }

  // Unlinking one.

  removeMettingInPlayId(playId: number): Promise<number> {
    return this.#plays.set(playId, { mettingId: null });
  }

  removeLeagueInPlayId(playId: number): Promise<number> {
    return this.#plays.set(playId, { leagueId: null });
  }

  removeCampaignInPlayId(playId: number): Promise<number> {
    return this.#plays.set(playId, { campaignId: null });
  }

  /** Takes those plays out of a league whose games it no longer has. */
  removeLeagueInOtherGames(leagueId: number, gameIds: readonly number[]): Promise<number> {
    return this.#plays.setAll(
      { leagueId: null },
      'WHERE leagueId = ? AND gameId NOT IN (SELECT value FROM json_each(?))',
      [leagueId, gameIds],
    );
  }
}
