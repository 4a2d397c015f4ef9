/*
 * Starts the real application without screens and puts a few functions on the global object,
 * through which a test in another process downloads, changes and inspects the log. Progress goes
 * to the console, where the test waits for a certain moment. The functions return plain data,
 * since their results have to cross from the page to the test.
 */
import { start } from '#/app/start';
import { now } from '#/extensions/date_time';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { PlaysModule } from '#/modules/plays_module';
import { memoryHistory } from '#/navigation/stack_history';
import { browserPlatform } from '#/platform/platform';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { PlaysNewState } from '#/store/new_play';

/**
 * The module waits here, so log appears only when the application is ready.
 */
const { app, persistor } = await start(browserPlatform(), memoryHistory());
app.progress.subscribe(() => {
  const { title, itemsDownloaded } = app.progress.progress;
  // The test matches this form, a title, a colon and a number, to choose when to kill the browser.
  console.log(`${title}: ${itemsDownloaded}`);
});

/** The test calls these functions in the page, with the real application. It has no screens here. */
const page = {
  download: (username: string) => BGGTaskModule.performDownloadBGG(app, { of: username }),

  async signIn(username: string) {
    app.store.dispatch(UsernameCollectionBGGAction({ username, password: 'meeple' }));
    app.store.dispatch(LoggedBGGAction(true));
    // Writes the state out now. Otherwise a browser killed soon after could forget who was signed
    // in.
    await persistor.flush();
  },

  /** Edits one of the newest plays, deletes another, and logs a new one. BGG hears of it later. */
  async changePlays(notes: string) {
    // The first two of the latest plays; with fewer than two there is nothing to compare, and the
    // call fails.
    const [edited, deleted] = await PlaysModule.getLastPlays(app);
    if (!edited || !deleted) throw new Error('There are no plays');
    await PlaysModule.update(app, edited, tx => tx.playsService.updatePlayNotes(edited.id, notes));
    await PlaysModule.delete(app, deleted);
    const form = { ...PlaysNewState.init(), game: edited.game, dateTime: now() };
    const added = await PlaysModule.save(app, form);
    // The edited and the deleted play go by their BGG ids, to be found on both sides, the added
    // one by its id in the log.
    return { notes, edited: edited.bggPlayId, deleted: deleted.bggPlayId, added: added?.id };
  },

  async getPlays() {
    const plays = await PlaysModule.getAllPlays(app);
    return plays.map(({ id, bggPlayId, notes }) => ({ id, bggPlayId, notes }));
  },

  async inspect() {
    const { games, plays, playersPlays, players } = await app.repository.backupService.getBackup();
    // One set of ids for each table, in the same order, so that looking up each row below stays
    // quick.
    const [gameIds, playerIds] = [games, players].map(rows => new Set(rows.map(({ id }) => id)));
    const filled = new Set(playersPlays.map(({ playId }) => playId));
    // A whole log has 0 in the three counts of "without". Plays with the BGG ids 7, 7 and 8 would
    // give 3 plays but 2 distinct ones.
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

/**
 * Only the type is exported. The test can import it without running the application in its own
 * process.
 */
export type ImportPage = typeof page;
Object.assign(globalThis, { log: page });
