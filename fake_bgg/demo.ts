import { startFromSettings } from './from_settings';

/** The application with the stand-in behind it, so that everything can be tried offline. */
const { relaySettings, world } = await startFromSettings();
Object.assign(process.env, {
  // A browser keeps one log for each address, and invented games must not get into the real one.
  PORT: process.env.PORT || '8090',
  BGG_SITE: relaySettings.site,
  BGG_JSON_API: relaySettings.json,
  BGG_LOGIN: relaySettings.login,
  BGG_PICTURES: relaySettings.pictures.join(),
  BGG_API_TOKEN: relaySettings.token,
});
console.log(`Sign in to BGG as "demo" with the password "${world.accounts[0]?.password}"`);
await import('../server/main');
