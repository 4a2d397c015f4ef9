import { start } from '#/app/start';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { memoryHistory } from '#/navigation/stack_history';
import { browserPlatform } from '#/platform/platform';

const { app } = await start(browserPlatform(), memoryHistory());
app.progress.subscribe(() => {
  const { title, itemsDownloaded } = app.progress.progress;
  console.log(`${title}: ${itemsDownloaded}`);
});

/** What the test asks the page to do with the real application, which has no screens here. */
const page = {
  download: (username: string) => BGGTaskModule.performDownloadBGG(app, username),

  async inspect() {
    const { games, plays, playersPlays, players } = await app.repository.backupService.getBackup();
    const [gameIds, playerIds] = [games, players].map(rows => new Set(rows.map(({ id }) => id)));
    const filled = new Set(playersPlays.map(({ playId }) => playId));
    return {
      games: games.length,
      plays: plays.length,
      distinctPlays: new Set(plays.map(({ bggPlayId }) => bggPlayId)).size,
      playsWithoutGame: plays.filter(({ gameId }) => !gameIds?.has(gameId)).length,
      playsWithoutPlayers: plays.filter(({ id }) => !filled.has(id)).length,
      resultsWithoutPlayer: playersPlays.filter(({ playerId }) => !playerIds?.has(playerId)).length,
      coversWithColors: games.filter(({ dominantColor }) => dominantColor).length,
    };
  },
};

export type ImportPage = typeof page;
Object.assign(globalThis, { log: page });
