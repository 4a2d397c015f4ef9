import { createRoot } from 'react-dom/client';
import { BoardgameApp } from '#/app/boardgame_app';
import { showErrorSnackbar } from '#/app/feedback';
import { Notice } from '#/app/notice';
import { loadTexts, start } from '#/app/start';
import { keepFieldInSight, markTyping } from '#/app/typing';
import { whenIdle } from '#/app/when_idle';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { keepFilesTidy } from '#/modules/keep_files_tidy';
import { browserHistory } from '#/navigation/stack_history';
import { LogsModule } from '#/platform/logs_module';
import { findObstacle, isStorageDenied, type Obstacle } from '#/platform/obstacle';
import { browserPlatform } from '#/platform/platform';
import type { TabOwner } from '#/platform/single_tab';
import { closeSharedDatabase } from '#/services/database/shared_database';
import type { Persistor } from '#/store/persistor';

const platform = browserPlatform();
const root = createRoot(document.getElementById('root') as HTMLElement);
let persistor: Persistor | null = null;

LogsModule.reportTo((error, reason) => platform.crashReporter.record(error, reason));
platform.page.onUncaughtError(error => platform.crashReporter.record(error));
void platform.orientation.lockPortrait();

const owner: TabOwner = {
  async save() {
    try {
      persistor?.flush();
      platform.sharedMedia.survived();
    } finally {
      // The other tab needs the database, even if saving the settings has failed.
      persistor?.stop();
      await closeSharedDatabase();
    }
  },
  lost() {
    persistor?.stop();
    void showOpenElsewhere();
  },
};

async function run(): Promise<void> {
  const obstacle = findObstacle();
  if (obstacle) return showObstacle(obstacle);
  // Both checks run at once, to save time at the start.
  const [denied, taken] = await Promise.all([isStorageDenied(), platform.singleTab.take(owner)]);
  if (denied) return showObstacle('STORAGE_DENIED');
  if (!taken) return showOpenElsewhere();
  const started = await start(platform, browserHistory());
  persistor = started.persistor;
  // Browsers also report harmless events here, such as a layout that took two steps. Those are plain texts,
  // not errors.
  platform.page.onUncaughtError(
    error => error instanceof Error && showErrorSnackbar(started.app, error),
  );
  root.render(<BoardgameApp app={started.app} />);
  markTyping();
  keepFieldInSight();
  // Runs at once, as no file may be written while it deletes half-written ones.
  void keepFilesTidy(started.app);
  void whenIdle()
    .then(() => import('#/after_start'))
    .then(({ doWhatCanWait }) => doWhatCanWait(started.app))
    .catch(LogsModule.logErrorToDataBase);
  // For trying things out in the browser's console.
  if (import.meta.env.DEV) Object.assign(window, { app: started.app });
}

const obstacleTexts = {
  INSECURE: 'needs_https_msg',
  OLD_BROWSER: 'old_browser_msg',
  STORAGE_DENIED: 'storage_denied',
} as const satisfies Record<Obstacle, TextKey>;

/** Shown at the start, as not even the first play could be stored. */
async function showObstacle(obstacle: Obstacle): Promise<void> {
  const texts = await loadTexts(platform, null);
  root.render(
    <Notice
      title={texts.text('cannot_run')}
      message={texts.text(obstacleTexts[obstacle])}
      action={texts.text('try_again')}
      onAction={() => location.reload()}
    />,
  );
}

async function showOpenElsewhere(): Promise<void> {
  const texts = await loadTexts(platform, null);
  root.render(
    <Notice
      title={texts.text('open_elsewhere')}
      message={texts.text('open_elsewhere_msg')}
      action={texts.text('use_here')}
      onAction={async () => {
        await platform.singleTab.takeOver(owner);
        // The other tab may have changed the log.
        location.reload();
      }}
    />,
  );
}

run().catch(error => {
  LogsModule.logErrorToDataBase(error);
  // Loading the texts may be what failed.
  root.render(
    <Notice
      title="Ludorin could not start"
      message={String(error)}
      action="Try again"
      onAction={() => location.reload()}
    />,
  );
});
