import { performUpdateNamesAndImagesCollectionFromBGG } from '#/modules/jobs/names_and_images';
import { upddatePlaysNoWinStats } from '#/modules/jobs/plays_no_win_stats';
import {
  performUpdateDatabaseDailyFromBGG,
  performUpdateWeightAndAverageFromBGG,
} from '#/modules/jobs/refresh_games';
import { resizeAllImages } from '#/modules/jobs/resize_images';
import { performRestoreBackupLudorin } from '#/modules/jobs/restore_backup';
import { performDownloadBGG } from '#/sync/import_bgg';
import { performUploadBGG } from '#/sync/upload_bgg';

export type { JobResult } from '#/modules/jobs/job';

/**
 * The jobs that take minutes. Each one says how it ended, or "busy" when it did nothing because
 * another one is running; `services.progress` tells the user. Only the daily refresh needs no turn.
 */
export const BGGTaskModule = {
  performDownloadBGG,
  performUploadBGG,
  performUpdateDatabaseDailyFromBGG,
  performUpdateWeightAndAverageFromBGG,
  performUpdateNamesAndImagesCollectionFromBGG,
  resizeAllImages,
  upddatePlaysNoWinStats,
  performRestoreBackupLudorin,
};
