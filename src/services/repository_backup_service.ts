import { now } from '#/extensions/date_time';
import { BggChangeRepository } from '#/models/repository/bgg_change_repository';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { FinalScoringCategoryRepository } from '#/models/repository/final_scoring_category_repository';
import { FinalScoringRepository } from '#/models/repository/final_scoring_repository';
import { GameRepository } from '#/models/repository/game_repository';
import { ImageRepository } from '#/models/repository/image_repository';
import { LentRepository } from '#/models/repository/lent_repository';
import { LocationRepository } from '#/models/repository/location_repository';
import { MettingsRepository } from '#/models/repository/mettings_repository';
import { PlayerRepository } from '#/models/repository/player_repository';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import { type Backup, type BackupList, type BackupRecord, backupLists } from '#/services/backup';
import { DatabaseService } from '#/services/database_service';
import { insertStatement, Table } from '#/services/database_table';

/** Few enough for a progress bar to move, many enough to be quick. */
const ROWS_AT_ONCE = 100;

const lists = Object.entries(backupLists) as [BackupList, BackupRecord & { table: string }][];

/** As people who open the file look for them; the other lists are in the order of their ids. */
const orders: Partial<Record<BackupList, string>> = {
  games: 'name',
  players: 'name',
  locations: 'name',
  plays: 'playDate DESC',
  lents: 'date',
  mettings: 'name',
  leagues: 'name',
  campaigns: 'name',
};

/** Reads, replaces or empties the log as a whole. */
export class RepositoryBackupService extends DatabaseService {
  readonly #games = new Table(this, GameRepository);
  readonly #players = new Table(this, PlayerRepository);
  readonly #locations = new Table(this, LocationRepository);
  readonly #plays = new Table(this, PlaysRepository);
  readonly #playersPlays = new Table(this, PlayersPlaysRepository);
  readonly #lents = new Table(this, LentRepository);
  readonly #finalScoringCategories = new Table(this, FinalScoringCategoryRepository);
  readonly #finalScorings = new Table(this, FinalScoringRepository);
  readonly #images = new Table(this, ImageRepository);
  readonly #mettings = new Table(this, MettingsRepository);
  readonly #challenges = new Table(this, ChallengeRepository);

  /** All rows as they were at one moment, so that none refers to a row that is missing. */
  getBackup(): Promise<Backup> {
    return this.database.transaction(async inner => {
      const rows: Partial<Record<BackupList, unknown[]>> = {};
      for (const [name, { table, fromMap }] of lists) {
        const condition = name === 'objects' ? 'WHERE favorite = 1' : '';
        rows[name] = await inner.all(
          `SELECT * FROM ${table} ${condition} ORDER BY ${orders[name] ?? 'id'}, id`,
          [],
          fromMap,
        );
      }
      return rows as Backup;
    });
  }

  /**
   * Puts the rows of a backup in the place of the whole log. When anything fails, the log is what
   * it was before. `onProgress` hears how many rows of a list are in, every now and then.
   */
  restoreBackup(
    backup: Backup,
    onProgress: (list: BackupList, done: number) => void = () => {},
  ): Promise<void> {
    const rows = { ...backup, leagues: dated(backup.leagues), campaigns: dated(backup.campaigns) };
    return this.database.transaction(async inner => {
      // It names rows by their ids, which mean others from now on.
      await inner.run(`DELETE FROM ${BggChangeRepository.table}`);
      for (const [name, { table, toMap }] of lists) {
        await inner.run(`DELETE FROM ${table}`);
        for (let start = 0; start < rows[name].length; start += ROWS_AT_ONCE) {
          const next = rows[name].slice(start, start + ROWS_AT_ONCE);
          await inner.runAll(next.map(row => insertStatement(table, toMap(row as never))));
          onProgress(name, start + next.length);
        }
      }
    });
  }

  /** Leagues, campaigns, custom fields and favourite designers stay. */
  deleteAll(): Promise<void> {
    return this.transaction(async tx => {
      await tx.deleteAllPlayers();
      await tx.deleteAllLocations();
      await tx.deleteAllGames();
      await tx.deleteAllPlayersPlays();
      await tx.deleteAllPlays();
      await tx.deleteAllLents();
      await tx.deleteAllFinalScoringCategories();
      await tx.deleteAllFinalScorings();
      await tx.deleteAllChallenges();
      await tx.deleteAllChallengesPublicProgress();
      await tx.deleteAllImages();
      await tx.deleteAllMettings();
      await tx.database.run(`DELETE FROM ${BggChangeRepository.table}`);
    });
  }

  deleteAllGames(): Promise<number> {
    return this.#games.deleteAll();
  }

  deleteAllPlayers(): Promise<number> {
    return this.#players.deleteAll();
  }

  deleteAllLocations(): Promise<number> {
    return this.#locations.deleteAll();
  }

  deleteAllPlays(): Promise<number> {
    return this.#plays.deleteAll();
  }

  deleteAllPlayersPlays(): Promise<number> {
    return this.#playersPlays.deleteAll();
  }

  deleteAllLents(): Promise<number> {
    return this.#lents.deleteAll();
  }

  deleteAllFinalScoringCategories(): Promise<number> {
    return this.#finalScoringCategories.deleteAll();
  }

  deleteAllFinalScorings(): Promise<number> {
    return this.#finalScorings.deleteAll();
  }

  deleteAllChallenges(): Promise<number> {
    return this.#challenges.deleteAll();
  }

  /** Only old files have rows there. */
  async deleteAllChallengesPublicProgress(): Promise<number> {
    return (await this.database.run('DELETE FROM ChallengePublicProgress')).changes;
  }

  deleteAllImages(): Promise<number> {
    return this.#images.deleteAll();
  }

  deleteAllMettings(): Promise<number> {
    return this.#mettings.deleteAll();
  }

  addGameWithId(game: GameRepository): Promise<number> {
    return this.#games.insertWithId(game);
  }

  addPlayerWithId(player: PlayerRepository): Promise<number> {
    return this.#players.insertWithId(player);
  }

  addLocationWithId(location: LocationRepository): Promise<number> {
    return this.#locations.insertWithId(location);
  }

  addPlayWithId(play: PlaysRepository): Promise<number> {
    return this.#plays.insertWithId(play);
  }

  addPlayerPlayWithId(result: PlayersPlaysRepository): Promise<number> {
    return this.#playersPlays.insertWithId(result);
  }

  addLentWithId(lent: LentRepository): Promise<number> {
    return this.#lents.insertWithId(lent);
  }

  addFinalScoringCategoryWithId(category: FinalScoringCategoryRepository): Promise<number> {
    return this.#finalScoringCategories.insertWithId(category);
  }

  addFinalScoringWithId(scoring: FinalScoringRepository): Promise<number> {
    return this.#finalScorings.insertWithId(scoring);
  }

  addImageWithId(image: ImageRepository): Promise<number> {
    return this.#images.insertWithId(image);
  }

  addMettingsWithId(metting: MettingsRepository): Promise<number> {
    return this.#mettings.insertWithId(metting);
  }

  addChallengeWithId(challenge: ChallengeRepository): Promise<number> {
    return this.#challenges.insertWithId(challenge);
  }
}

/** Old backups do not say when a league or campaign began; the tables insist on it. */
const dated = <Row extends Readonly<{ createdDate: string | null }>>(rows: readonly Row[]) =>
  rows.map(row => ({ ...row, createdDate: row.createdDate ?? now() }));
