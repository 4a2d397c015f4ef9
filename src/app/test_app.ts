import { start } from '#/app/start';
import { memoryHistory } from '#/navigation/stack_history';
import { memoryPlatform } from '#/platform/platform';

/** The application without a browser, for tests of view models and whatever they call. */
export async function testApp(platform = memoryPlatform()) {
  const { app, persistor } = await start(platform, memoryHistory());
  return { ...app, platform, persistor };
}
