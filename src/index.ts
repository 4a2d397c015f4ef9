import { textsPath } from '#/localizations/choose_language';
import { browserAppInfo } from '#/platform/app_info';
import { serverAssets } from '#/platform/assets';
import { startDatabaseWorkerAhead } from '#/services/database/database_worker';
import '#/app/app.css';

// Small on purpose: what stands here runs before the application has been loaded, and sends for what
// that will need.
startDatabaseWorkerAhead();
void serverAssets.readText(textsPath(null, browserAppInfo.languages));
void import('#/main');
