import type { App } from '#/app/app';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { BGGTaskModule, type JobResult } from '#/modules/bgg_task_module';
import { changePlays } from '#/modules/change_plays';
import { PlaysModule } from '#/modules/plays_module';
import type { OddGames, Oddity } from '#/services/repositories/repository_maintenance_service';
import type { AppState } from '#/store/app_state';
import { CollectionBGGState } from '#/store/collection_bgg';

/** The games of the collection that may want a look. */
export async function readOddGames({ repository }: App, oddity: OddGames) {
  const games = (await repository.gamesService.getGames()).map(GameState.fromRepository);
  return games.filter(game =>
    oddity === 'expansions' ? game.expansion : !GameState.hasBggId(game),
  );
}

export async function readOddPlays(app: App, oddity: Oddity): Promise<readonly PlayState[]> {
  const ids = await app.repository.maintenanceService.getOddPlays();
  return PlaysModule.getPlaysByIds(app, ids[oddity]);
}

/** How the log is doing: what there is, and what may want tidying up. */
export async function readDatabase({ repository, files }: App) {
  const { playsService, maintenanceService, cacheService } = repository;
  const [
    games,
    countEntries,
    countPlays,
    plays,
    playsWithoutGame,
    countCaches,
    { length: countDownloadedImages },
    { length: countUnnecessaryImages },
  ] = await Promise.all([
    maintenanceService.getGameCounts(),
    playsService.getCountPlays(),
    playsService.getCountPlays({ sumQuantities: true }),
    maintenanceService.getOddPlays(),
    maintenanceService.getPlaysWithoutGame(),
    cacheService.getCountAll(),
    files.getDownloadedImages(),
    files.getUnnecessaryImages(),
  ]);
  return {
    ...games,
    countEntries: countEntries ?? 0,
    countPlays: countPlays ?? 0,
    plays,
    playsWithoutGame,
    countCaches,
    countDownloadedImages,
    countUnnecessaryImages,
  };
}

export type DatabaseFigures = Awaited<ReturnType<typeof readDatabase>>;

export const DatabaseViewModel = {
  select: ({ collectionBGG }: AppState) => ({
    isSignedIn: CollectionBGGState.getBGGUserData(collectionBGG) !== null,
  }),

  operations(app: App) {
    const { repository, files } = app;
    return {
      /** On BGG, too, which takes a while. */
      updatePlaysNoInStats: (ids: readonly number[], noInStats: boolean): Promise<JobResult> =>
        BGGTaskModule.upddatePlaysNoWinStats(app, ids, noInStats),
      updatePlaysNoInStatsHere: (ids: readonly number[], noInStats: boolean) =>
        changePlays(app, ids, ({ playsService }) =>
          playsService.updateListPlayNoInStats(ids, noInStats),
        ),
      deletePlaysByIds: (ids: readonly number[]) => repository.playsService.deletePlaysByIds(ids),
      deleteAllCaches: () => repository.cacheService.deleteAllCaches(),
      deleteDownloadedImages: () => files.deleteDownloadedImages(),
      deleteUnnecessaryImages: () => files.deleteUnnecessaryImages(),
      emptyDatabase: () => repository.backupService.deleteAll(),
    };
  },
};
