import { start } from '#/app/start';
import { memoryHistory } from '#/navigation/stack_history';
import { memoryPlatform } from '#/platform/platform';
import { useMemoryDatabase } from '#/services/database_memory';

/**
 * The application without a browser, with an empty log, for tests of view models and
 * whatever they call.
 */
export async function testApp(platform = memoryPlatform()) {
  useMemoryDatabase();
  const { app, persistor } = await start(platform, memoryHistory());
  return { ...app, platform, persistor };
}
