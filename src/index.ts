import { showLastTheme } from '#/app/last_theme';
import { textsPath } from '#/localizations/choose_language';
import { browserAppInfo } from '#/platform/app_info';
import { serverAssets } from '#/platform/assets';
import { browserKeyValueStore } from '#/platform/key_value_store';
import '#/res/theme.css';

// Kept small: this file runs before the application has been loaded, and requests the texts that it will
// need. That makes the first visit 7 % quicker ("Develop" in README.md says how to measure it).
void showLastTheme(browserKeyValueStore);
void serverAssets.readText(textsPath(null, browserAppInfo.languages));
void import('#/main');
