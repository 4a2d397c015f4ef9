import { arrangeGames } from '#/lists/game_list';
import { reload } from '#/lists/reload';
import { GameState, type StoredGame } from '#/models/game_state';
import { readDate } from '#/models/stored_values';
import type { Services } from '#/modules/services';
import {
  LoadShelfOfShameGamesDashboardAction,
  LoadTenMorePlayedGamesDashboardAction,
} from '#/store/dashboard';
import { LoadFilteredGamesAction, LoadGamesAction } from '#/store/games';

/** The collection as its filters and its order show it. */
export async function updateGames(services: Services): Promise<void> {
  const read = async () => {
    const games = await readCollection(services);
    // The user may have changed the filters since.
    return arrangeGames(games, services.store.getState().games);
  };
  await reload(services, read, LoadGamesAction);
}

/** Narrows the loaded collection to what matches the text. */
export function updateFilteredGamesByText({ store }: Services, text: string): void {
  const { games } = store.getState();
  store.dispatch(LoadFilteredGamesAction(arrangeGames(games.games, games, text)));
}

/** Shows a changed game in the list without reading all others again. */
export function updateFilteredGames({ store }: Services, game: StoredGame): void {
  const { games, filteredGames } = store.getState().games;
  if (!games.some(({ id }) => id === game.id)) return;
  const replace = (list: readonly StoredGame[]) =>
    list.map(old =>
      old.id === game.id
        ? {
            ...game,
            countPlays: game.countPlays ?? old.countPlays,
            lastPlay: game.lastPlay ?? old.lastPlay,
          }
        : old,
    );
  store.dispatch(LoadGamesAction(replace(games)));
  store.dispatch(LoadFilteredGamesAction(replace(filteredGames)));
}

/** The owned games that still wait for their first play, and the ten that were played most. */
export async function updateListOfGamesDashboard(services: Services): Promise<void> {
  await reload(
    services,
    () => readCollection(services),
    games => LoadShelfOfShameGamesDashboardAction(games.filter(isOnShelfOfShame)),
    games => LoadTenMorePlayedGamesDashboardAction(games.toSorted(mostPlayedFirst).slice(0, 10)),
  );
}

const isOnShelfOfShame = ({ own, expansion, countPlays }: GameState): boolean =>
  own && !expansion && !countPlays;

const mostPlayedFirst = (a: GameState, b: GameState): number =>
  (b.countPlays ?? 0) - (a.countPlays ?? 0);

/** By name, each game with its plays. */
export async function readCollection(
  { repository }: Services,
  { onlyVisible = true } = {},
): Promise<StoredGame[]> {
  const [rows, plays] = await Promise.all([
    repository.gamesService.getGames({ onlyVisible }),
    repository.countsService.getPlaysByGame(),
  ]);
  return rows.map(row => {
    const played = plays.get(row.id);
    // In place: to copy so many games once more takes as long as reading them.
    return Object.assign(GameState.fromRepository(row), {
      countPlays: played?.countPlays ?? 0,
      lastPlay: played ? readDate(played.lastPlay) : null,
    });
  });
}
