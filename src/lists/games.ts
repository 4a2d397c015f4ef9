import { arrangeGames } from '#/lists/game_list';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { GameState, type StoredGame } from '#/models/game_state';
import { readDate } from '#/models/stored_values';
import type { Services } from '#/modules/services';
import { tableChanges } from '#/services/database/table_changes';
import {
  LoadShelfOfShameGamesDashboardAction,
  LoadTenMorePlayedGamesDashboardAction,
} from '#/store/dashboard';
import { LoadGamesAction, LoadingGamesAction } from '#/store/games';

/** The collection as its filters and its order show it. */
export const updateGames = reading(
  ['BoardGame', 'Plays'],
  async (services: Services): Promise<void> => {
    const read = async () => {
      const games = await readCollection(services);
      // The user may have changed the filters since.
      return arrangeGames(games, services.store.getState().games);
    };
    await reload(services, read, LoadGamesAction).finally(() =>
      services.store.dispatch(LoadingGamesAction(false)),
    );
  },
  ({ games: { games, loading, ...settings } }) => Object.values(settings),
);

/** The owned games that still wait for their first play, and the ten that were played most. */
export const updateListOfGamesDashboard = reading(
  ['BoardGame', 'Plays'],
  async (services: Services): Promise<void> => {
    await reload(
      services,
      () => readCollection(services),
      games => LoadShelfOfShameGamesDashboardAction(games.filter(isOnShelfOfShame)),
      games =>
        LoadTenMorePlayedGamesDashboardAction(
          games
            .filter(({ countPlays }) => countPlays)
            .sort(mostPlayedFirst)
            .slice(0, 10),
        ),
    );
  },
);

const isOnShelfOfShame = ({ own, expansion, countPlays }: GameState): boolean =>
  own && !expansion && !countPlays;

const mostPlayedFirst = (a: GameState, b: GameState): number =>
  (b.countPlays ?? 0) - (a.countPlays ?? 0);

type Collection = Readonly<{ state: string; games: Promise<readonly StoredGame[]> }>;

/** Several pages begin with all games, and thousands take a while: they are read once for all. */
const collections = new WeakMap<Services['repository'], Collection>();

/** By name, each game with its plays. */
export async function readCollection(
  { repository }: Pick<Services, 'repository'>,
  { onlyVisible = true } = {},
): Promise<readonly StoredGame[]> {
  const state = tableChanges.stateOf(['BoardGame', 'Plays']);
  const last = collections.get(repository);
  const games = last?.state === state ? last.games : readGames(repository);
  collections.set(repository, { state, games });
  // A failure is none of the next reader's.
  games.catch(() => collections.delete(repository));
  return onlyVisible ? (await games).filter(({ visible }) => visible) : games;
}

async function readGames(repository: Services['repository']): Promise<readonly StoredGame[]> {
  const [rows, plays] = await Promise.all([
    repository.gamesService.getGames({ onlyVisible: false }),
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
