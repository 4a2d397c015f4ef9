import { BggChangeRepository } from '#/models/repository/bgg_change_repository';
import { isReadable } from '#/models/repository/bgg_change_schema';
import { BggNoteRepository } from '#/models/repository/bgg_note_repository';
import { CampaignRepository } from '#/models/repository/campaign_repository';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { CustomDataRepository } from '#/models/repository/custom_data_repository';
import { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import { FinalScoringCategoryRepository } from '#/models/repository/final_scoring_category_repository';
import { FinalScoringRepository } from '#/models/repository/final_scoring_repository';
import { GameRepository } from '#/models/repository/game_repository';
import { ImageRepository } from '#/models/repository/image_repository';
import { LeagueRepository } from '#/models/repository/league_repository';
import { LentRepository } from '#/models/repository/lent_repository';
import { LocationRepository } from '#/models/repository/location_repository';
import { MettingsRepository } from '#/models/repository/mettings_repository';
import { ObjectRepository } from '#/models/repository/object_repository';
import { PlayerRepository } from '#/models/repository/player_repository';
import { PlayersCampaignRepository } from '#/models/repository/players_campaign_repository';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import type { Columns, Stored, Value, Values } from '#/models/repository/record';
import { fileNameOf } from '#/platform/file_store';
import { ExpectedError, LogsModule } from '#/platform/logs_module';

/** The tables that a backup holds, by the names and in the order that its file has. */
export const backupLists = {
  games: GameRepository,
  players: PlayerRepository,
  locations: LocationRepository,
  plays: PlaysRepository,
  playersPlays: PlayersPlaysRepository,
  lents: LentRepository,
  finalScoringCategories: FinalScoringCategoryRepository,
  finalScoring: FinalScoringRepository,
  images: ImageRepository,
  mettings: MettingsRepository,
  /** Favourite people and publishers. */
  objects: ObjectRepository,
  challenges: ChallengeRepository,
  leagues: LeagueRepository,
  customFields: CustomFieldRepository,
  customData: CustomDataRepository,
  campaigns: CampaignRepository,
  playerCampaigns: PlayersCampaignRepository,
  /** Changes that BGG does not have yet. Other applications ignore this part of the file. */
  bggChanges: BggChangeRepository,
  bggNotes: BggNoteRepository,
} as const;

/** Operations that the records of all tables have. */
export type BackupRecord = Readonly<{
  columns: Columns;
  fromMap: (values: Values) => unknown;
  toMap: (row: never) => Readonly<Record<string, Value>>;
}>;

type Lists = typeof backupLists;
export type BackupList = keyof Lists;

/** The rows of a backup, with the ids by which they refer to each other. */
export type Backup = {
  readonly [List in BackupList]: readonly Stored<ReturnType<Lists[List]['fromMap']>>[];
};

/** Older backups lack the lists of what did not exist yet. */
const required: readonly string[] = ['games', 'players', 'locations', 'plays', 'playersPlays'];

/** Far more than a log ever has of anything. */
const MOST_ROWS = 2_000_000;
/** Ids only grow, and after the highest number that there is no row could be added any more. */
const HIGHEST_ID = 1_000_000_000;

/** A file that is no backup, or a damaged one. The message names the place, for the log. */
export class BackupError extends ExpectedError {
  override readonly name = 'BackupError';
}

export const Backup = {
  /** null, and a log entry, for a file that cannot be read as a whole. */
  async getBackupFromJson(file: Blob): Promise<Backup | null> {
    try {
      return Backup.fromJson(await file.text());
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      return null;
    }
  },

  /** Checks every value, so that the caller can safely empty the tables for the result. */
  fromJson(text: string): Backup {
    const content = parse(text);
    const lists = Object.entries(backupLists).map(([name, record]) => [
      name,
      readList(name, record, content[name]),
    ]);
    const backup = Object.fromEntries(lists) as Backup;
    return {
      ...backup,
      bggChanges: backup.bggChanges.filter(isReadable),
      bggNotes: backup.bggNotes.filter(isReadable),
    };
  },

  /** The names of the pictures that the rows refer to, each one once. */
  getPictures({ players, games, images }: Backup): string[] {
    const pictures = [
      ...players.map(player => player.image),
      ...games.flatMap(game => [game.urlThumb, game.urlImage]),
      ...images.map(image => image.image),
    ];
    const names = pictures.flatMap(picture =>
      picture && !picture.startsWith('http') ? fileNameOf(picture) : [],
    );
    return [...new Set(names)].filter(name => name !== '');
  },
};

function parse(text: string): Values {
  let content: unknown;
  try {
    content = JSON.parse(text);
  } catch {
    // The parser's own error quotes the file, which may be any of the user's.
    throw new BackupError('This is no JSON');
  }
  if (typeof content !== 'object' || content === null) throw new BackupError('This is no backup');
  return content as Values;
}

function readList(name: string, record: BackupRecord, list: unknown): unknown[] {
  if ((list ?? null) === null && !required.includes(name)) return [];
  if (!Array.isArray(list)) throw new BackupError(`The list "${name}" is missing`);
  if (list.length > MOST_ROWS) throw new BackupError(`The list "${name}" is too long`);
  const ids = new Set<number>();
  return list.map((item, index) => {
    try {
      // A row without an id could take that of a later one, and a second one would replace the first.
      if (!Number.isSafeInteger(item.id)) throw new TypeError('id is missing');
      if (Math.abs(item.id) > HIGHEST_ID) throw new RangeError('id is too high');
      if (ids.has(item.id)) throw new TypeError('id is there twice');
      ids.add(item.id);
      return record.fromMap(item);
    } catch (error) {
      throw new BackupError(`${name}[${index}]: ${(error as Error).message}`, { cause: error });
    }
  });
}
