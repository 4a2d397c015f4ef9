import { showLastTheme } from '#/app/last_theme';
import { textsPath } from '#/localizations/choose_language';
import { browserAppInfo } from '#/platform/app_info';
import { serverAssets } from '#/platform/assets';
import { browserKeyValueStore } from '#/platform/key_value_store';
import { startDatabaseWorkerAhead } from '#/services/database/database_worker';
import '#/res/theme.css';

// Small on purpose: what stands here runs before the application has been loaded, and sends for what
// that will need.
void showLastTheme(browserKeyValueStore);
startDatabaseWorkerAhead();
void serverAssets.readText(textsPath(null, browserAppInfo.languages));
void import('#/main');
