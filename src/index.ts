import { showLastTheme } from '#/app/last_theme';
import { textsPath } from '#/localizations/choose_language';
import { browserAppInfo } from '#/platform/app_info';
import { serverAssets } from '#/platform/assets';
import { browserKeyValueStore } from '#/platform/key_value_store';
import '#/res/theme.css';

// Small on purpose: what stands here runs before the application has been loaded, and sends for the texts
// that it will need. The first visit is 7 % quicker for it ("Develop" in README.md says how to measure that).
void showLastTheme(browserKeyValueStore);
void serverAssets.readText(textsPath(null, browserAppInfo.languages));
void import('#/main');
