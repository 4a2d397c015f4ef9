/*
 * Gathers figures about the contents of the log and offers the operations that tidy it up. The
 * read functions query the services anew on each call, while select takes just two flags from the
 * store. The figures are a snapshot, so a caller that wants current ones after an operation has to
 * read again.
 */
import type { App } from '#/app/app';
import { GameState } from '#/models/game_state';
import { BGGTaskModule, type JobResult } from '#/modules/bgg_task_module';
import { readCollection } from '#/modules/collection';
import { emptyLog } from '#/modules/empty_log';
import { PlaysModule } from '#/modules/plays_module';
import type { Oddity } from '#/services/repositories/repository_maintenance_service';
import type { AppState } from '#/store/app_state';
import { CollectionBGGState } from '#/store/collection_bgg';
import { changePlays } from '#/sync/change_plays';

/** The games of the collection, and those that may want a look. */
export async function readGames(app: App) {
  // The three lists come from this one read, and a game can stand in several of them, such as an
  // expansion without a BGG id.
  const games = await readCollection(app);
  return {
    games,
    gamesNotInBgg: games.filter(game => !GameState.hasBggId(game)),
    expansions: games.filter(({ expansion }) => expansion),
  };
}

/**
 * Asks for the oddities of every kind, picks the wanted one by its key and then looks up its
 * plays. countPlays is passed on from the service and not derived from those plays.
 */
export async function readOddPlays(app: App, oddity: Oddity) {
  const { ids, countPlays } = (await app.repository.maintenanceService.getOddPlays())[oddity];
  return { plays: await PlaysModule.getPlaysByIds(app, ids), countPlays };
}

/** How the log is doing: what there is, and what may want tidying up. */
export async function readDatabase(app: App) {
  const { repository, files } = app;
  const { countsService, maintenanceService, cacheService } = repository;
  // The names on the left match the calls by position, so both lists have to change together. If
  // one read fails, Promise.all rejects and no figures come back.
  const [
    games,
    countPlays,
    plays,
    playsWithoutGame,
    countCaches,
    { length: countDownloadedImages },
    { length: countUnnecessaryImages },
  ] = await Promise.all([
    readGames(app),
    countsService.getPlays(),
    maintenanceService.getOddPlays(),
    maintenanceService.getPlaysWithoutGame(),
    cacheService.getCountAll(),
    files.getDownloadedImages(),
    files.getUnnecessaryImages(),
  ]);
  // Spreading puts the three lists of games beside the counts instead of under a key of their own.
  return {
    ...games,
    countPlays,
    plays,
    playsWithoutGame,
    countCaches,
    countDownloadedImages,
    countUnnecessaryImages,
  };
}

export type DatabaseFigures = Awaited<ReturnType<typeof readDatabase>>;

export const DatabaseViewModel = {
  select: ({ collectionBGG, preferences }: AppState) => ({
    importsDaily: preferences.dailyBGGSync,
    isSignedIn: CollectionBGGState.getBGGUserData(collectionBGG) !== null,
  }),

  operations(app: App) {
    const { repository, files } = app;
    return {
      /** On BGG, too, which takes a while. */
      updatePlaysNoInStats: (ids: readonly number[], noInStats: boolean): Promise<JobResult> =>
        BGGTaskModule.upddatePlaysNoWinStats(app, ids, noInStats),
      // Goes through changePlays instead of the task module and uses the playsService that the
      // callback is given. The ids are needed twice: by changePlays and by the update itself.
      updatePlaysNoInStatsHere: (ids: readonly number[], noInStats: boolean) =>
        changePlays(app, ids, ({ playsService }) =>
          playsService.updateListPlayNoInStats(ids, noInStats),
        ),
      deletePlaysByIds: (ids: readonly number[]) => repository.playsService.deletePlaysByIds(ids),
      deleteAllCaches: () => repository.cacheService.deleteAllCaches(),
      deleteDownloadedImages: () => files.deleteDownloadedImages(),
      deleteUnnecessaryImages: () => files.deleteUnnecessaryImages(),
      emptyDatabase: () => emptyLog(app),
    };
  },
};
