import type { App } from '#/app/app';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { BGGTaskModule, type JobResult } from '#/modules/bgg_task_module';
import { changePlays } from '#/modules/change_plays';
import { PlaysModule } from '#/modules/plays_module';
import type { Oddity } from '#/services/repositories/repository_maintenance_service';
import type { AppState } from '#/store/app_state';
import { CollectionBGGState } from '#/store/collection_bgg';

/** The games of the collection, and those that may want a look. */
export async function readGames({ repository }: App) {
  const games = (await repository.gamesService.getGames()).map(GameState.fromRepository);
  return {
    games,
    gamesNotInBgg: games.filter(game => !GameState.hasBggId(game)),
    expansions: games.filter(({ expansion }) => expansion),
  };
}

export async function readOddPlays(app: App, oddity: Oddity): Promise<readonly PlayState[]> {
  const ids = await app.repository.maintenanceService.getOddPlays();
  return PlaysModule.getPlaysByIds(app, ids[oddity]);
}

/** How the log is doing: what there is, and what may want tidying up. */
export async function readDatabase(app: App) {
  const { repository, files } = app;
  const { playsService, maintenanceService, cacheService } = repository;
  return {
    ...(await readGames(app)),
    countEntries: (await playsService.getCountPlays()) ?? 0,
    countPlays: (await playsService.getCountPlays({ sumQuantities: true })) ?? 0,
    plays: await maintenanceService.getOddPlays(),
    playsWithoutGame: await maintenanceService.getPlaysWithoutGame(),
    countCaches: await cacheService.getCountAll(),
    countDownloadedImages: (await files.getDownloadedImages()).length,
    countUnnecessaryImages: (await files.getUnnecessaryImages()).length,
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
