import { BoardGame } from '#/models/bgg_board_game/board_game';
import { GameState } from '#/models/game_state';
import { addCredits } from '#/modules/jobs/add_credits';
import { differences } from '#/modules/jobs/differences';
import { bggError, collectionTitles, JobError, type JobResult, runJob } from '#/modules/jobs/job';
import { loadGames } from '#/modules/jobs/load_games';
import { measurePictures } from '#/modules/jobs/measure_pictures';
import { reportAtEnd } from '#/modules/jobs/report_at_end';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { getGamesRemovingDuplicates } from '#/sync/same_games';

/**
 * Refreshes the facts that change on BGG by themselves: ratings, weights, ranks, and the people who made the
 * games. It runs in the background, and a failure is not reported, as it runs again tomorrow.
 */
export async function performUpdateDatabaseDailyFromBGG(services: Services): Promise<void> {
  try {
    await reportAtEnd(services, refreshGames);
    void measurePictures(services);
  } catch (error) {
    LogsModule.logErrorToSync(error);
  }
}

/** The same when the user wants it now. */
export async function performUpdateWeightAndAverageFromBGG(services: Services): Promise<JobResult> {
  const { store, texts, progress } = services;
  const { username } = store.getState().collectionBGG;
  return runJob(services, collectionTitles(services, username), async job => {
    const count = await refreshGames(job, (subtitle, itemsDownloaded, itemsForDownloading) =>
      progress.changeMessages(texts.text('notif_download_info_image_title'), {
        subtitle,
        itemsDownloaded,
        itemsForDownloading,
      }),
    );
    if (count === 0) throw new JobError('no_linked_games_msg', null);
  });
}

/** Gives how many games BGG was asked about. */
async function refreshGames(
  services: Services,
  onProgress = (_name: string, _done: number, _all: number) => {},
): Promise<number> {
  const { repository } = services;
  const rows = await repository.transaction(getGamesRemovingDuplicates);
  const bggIds = rows.filter(GameState.hasBggId).map(({ bggId }) => bggId);
  let done = 0;
  const error = await loadGames(services, bggIds, async games => {
    await repository.transaction(async tx => {
      await updateGames(tx, games);
      await addCredits(tx, games);
    });
    done += games.length;
    onProgress(games.at(-1)?.name ?? '', done, bggIds.length);
  });
  if (error) throw bggError(error);
  return bggIds.length;
}

/** Finds the rows anew: a restored backup may have brought others since BGG was asked. */
async function updateGames(tx: RepositoryService, games: readonly BoardGame[]): Promise<void> {
  const gameOf = new Map(games.map(game => [game.id, game]));
  const rows = await tx.gamesService.getGamesByBGGIds(games.map(({ id }) => id));
  await tx.importService.updateGames(
    rows.flatMap(row => {
      const game = row.bggId === null ? undefined : gameOf.get(row.bggId);
      if (!game) return [];
      const { average, averageweight, rankBoardgame } = game;
      const expansion = Number(BoardGame.isExpansion(game));
      return differences(row, { expansion, average, averageweight, rankBoardgame });
    }),
  );
}
