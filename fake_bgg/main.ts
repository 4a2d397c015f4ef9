import { startFakeBgg } from './server';

const { address, relaySettings, world } = await startFakeBgg({
  port: Number(process.env.FAKE_BGG_PORT || 4010),
  games: Number(process.env.FAKE_BGG_GAMES || 320),
});

console.log(`A stand-in for BoardGameGeek is ready: ${address}
The accounts, all with the password "${world.accounts[0]?.password}":`);
for (const { username, collection, plays } of world.accounts) {
  console.log(`  ${username}: ${collection.length} games, ${plays.length} plays`);
}
console.log(`Settings for the application's server:
  BGG_SITE=${address} BGG_JSON_API=${address} BGG_LOGIN=${address} BGG_PICTURES=${address} BGG_API_TOKEN=${relaySettings.token}`);
