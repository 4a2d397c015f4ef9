/*
 * Starts the service from its settings, then prints its address, the accounts with their numbers
 * of games and plays, and the settings that lead an application's server to it.
 */
import { startFromSettings } from './from_settings';

const { address, relaySettings, world } = await startFromSettings();

console.log(`A stand-in for BoardGameGeek is ready: ${address}
The accounts, all with the password "${world.accounts[0]?.password}":`);
for (const { username, collection, plays } of world.accounts) {
  console.log(`  ${username}: ${collection.length} games, ${plays.length} plays`);
}
console.log(`Settings for the application's server:
  BGG_SITE=${address} BGG_JSON_API=${address} BGG_LOGIN=${address} BGG_PICTURES=${address} BGG_API_TOKEN=${relaySettings.token}`);
