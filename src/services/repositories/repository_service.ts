/*
 * Builds one service for each subject of the log and hands each the same inner, so that all
 * services of one instance work on the same database or transaction. Callers pick a subject and
 * ask its service; nothing is passed on by methods here. The backup service alone is loaded by a
 * later import, the others come with this module.
 */
import { serviceLater } from '#/async/service_later';
import { DatabaseService } from '#/services/repositories/database_service';
import { RepositoryAdsService } from '#/services/repositories/repository_ads_service';
import { RepositoryBggChangesService } from '#/services/repositories/repository_bgg_changes_service';
import { RepositoryBggNotesService } from '#/services/repositories/repository_bgg_notes_service';
import { RepositoryCacheService } from '#/services/repositories/repository_cache_service';
import { RepositoryCampaignsService } from '#/services/repositories/repository_campaigns_service';
import { RepositoryChallengesService } from '#/services/repositories/repository_challenges_service';
import { RepositoryCountsService } from '#/services/repositories/repository_counts_service';
import { RepositoryCustomFieldsService } from '#/services/repositories/repository_custom_fields_service';
import { RepositoryFinalScoringService } from '#/services/repositories/repository_final_scoring_service';
import { RepositoryGamesService } from '#/services/repositories/repository_games_service';
import { RepositoryImagesService } from '#/services/repositories/repository_images_service';
import { RepositoryImportService } from '#/services/repositories/repository_import_service';
import { RepositoryLeaguesService } from '#/services/repositories/repository_leagues_service';
import { RepositoryLentsService } from '#/services/repositories/repository_lents_service';
import { RepositoryLocationsService } from '#/services/repositories/repository_locations_service';
import { RepositoryMaintenanceService } from '#/services/repositories/repository_maintenance_service';
import { RepositoryMettingsService } from '#/services/repositories/repository_mettings_service';
import { RepositoryObjectsService } from '#/services/repositories/repository_objects_service';
import { RepositoryPendingService } from '#/services/repositories/repository_pending_service';
import { RepositoryPlayersService } from '#/services/repositories/repository_players_service';
import { RepositoryPlaysService } from '#/services/repositories/repository_plays_service';
import { RepositoryRulesService } from '#/services/repositories/repository_rules_service';
import { RepositoryStatisticsService } from '#/services/repositories/repository_statistics_service';

/**
 * Everything that the log can be asked, by subject. It opens nothing until the first question, so making
 * another one costs nothing. Changes of several subjects that belong together:
 * `repository.transaction(async tx => ...)`, asking only the services of `tx`.
 */
export class RepositoryService extends DatabaseService {
  /**
   * Field initialisers run right after the parent's constructor, so inner is already there. A new
   * service needs it too: built without an argument, as some tests do, it would stand on its own
   * and take no part in the transaction of a tx.
   */
  readonly adsService = new RepositoryAdsService(this.inner);
  readonly bggChangesService = new RepositoryBggChangesService(this.inner);
  readonly bggNotesService = new RepositoryBggNotesService(this.inner);
  readonly cacheService = new RepositoryCacheService(this.inner);
  readonly campaignsService = new RepositoryCampaignsService(this.inner);
  readonly countsService = new RepositoryCountsService(this.inner);
  readonly customFieldsService = new RepositoryCustomFieldsService(this.inner);
  readonly leaguesService = new RepositoryLeaguesService(this.inner);
  readonly maintenanceService = new RepositoryMaintenanceService(this.inner);
  readonly mettingsService = new RepositoryMettingsService(this.inner);
  readonly rulesService = new RepositoryRulesService(this.inner);
  /** Few visits need it. */
  readonly backupService = serviceLater(async () => {
    // The import must stay inside this function. A static one at the top, other than of types,
    // would load the module with all the rest and undo the delay.
    const file = await import('#/services/repositories/repository_backup_service');
    // The arrow function keeps this, so even when loaded late the service gets the inner of its
    // own instance. Its methods are called as on the others, but the answer is always awaited.
    return new file.RepositoryBackupService(this.inner);
  });
  readonly challengesService = new RepositoryChallengesService(this.inner);
  readonly finalScoringService = new RepositoryFinalScoringService(this.inner);
  readonly gamesService = new RepositoryGamesService(this.inner);
  readonly importService = new RepositoryImportService(this.inner);
  readonly imagesService = new RepositoryImagesService(this.inner);
  readonly lentsService = new RepositoryLentsService(this.inner);
  readonly objectsService = new RepositoryObjectsService(this.inner);
  readonly locationsService = new RepositoryLocationsService(this.inner);
  readonly pendingService = new RepositoryPendingService(this.inner);
  readonly playersService = new RepositoryPlayersService(this.inner);
  /**
   * Holds both plays and the results of their players. Deleting a play here leaves its results to
   * the caller, so both belong in one transaction. It also reads the table BggChange by kind and
   * entryId, to find plays without a note.
   */
  readonly playsService = new RepositoryPlaysService(this.inner);
  /**
   * Joins each play with its game, so a play whose gameId has no game is in none of its lists of
   * plays.
   */
  readonly statisticsService = new RepositoryStatisticsService(this.inner);
}
