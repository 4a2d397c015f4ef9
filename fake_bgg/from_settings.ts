import { readNumber } from '../server/settings';
import { type FakeBgg, startFakeBgg } from './server';

/** The stand-in as README.md lists its settings. What keeps it from starting is told in one line. */
export async function startFromSettings(): Promise<FakeBgg> {
  const { env } = process;
  try {
    return await startFakeBgg({
      port: readNumber(env, 'FAKE_BGG_PORT', { usual: 4010, from: 0, to: 65535 }),
      games: readNumber(env, 'FAKE_BGG_GAMES', { usual: 320, from: 1, to: 10_000 }),
    });
  } catch (error) {
    const { code, message } = error as NodeJS.ErrnoException;
    const reason =
      code === 'EADDRINUSE'
        ? 'the port is in use, perhaps by another stand-in. Choose another with FAKE_BGG_PORT'
        : message;
    console.error(`The stand-in for BGG could not start: ${reason}`);
    process.exit(1);
  }
}
