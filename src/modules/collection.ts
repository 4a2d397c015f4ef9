import { getStringDB } from '#/extensions/date_time';
import { byTitle } from '#/extensions/list';
import { GameState, type StoredGame } from '#/models/game_state';
import type { Services } from '#/modules/services';
import { tableChanges } from '#/services/database/table_changes';

type Collection = Readonly<{ state: string; games: Promise<readonly StoredGame[]> }>;

/** Several pages begin with all games, and thousands take a while: they are read once for all. */
const collections = new WeakMap<Services['repository'], Collection>();

const getState = () => tableChanges.stateOf(['BoardGame', 'Plays']);

/** By title, each game with its plays. With hidden games, it is the same list until the log has changed. */
export async function readCollection(
  { repository }: Pick<Services, 'repository'>,
  { onlyVisible = true } = {},
): Promise<readonly StoredGame[]> {
  const state = getState();
  const last = collections.get(repository);
  const games = last?.state === state ? last.games : readGames(repository);
  collections.set(repository, { state, games });
  // If reading fails, the next caller reads again.
  games.catch(() => collections.delete(repository));
  return onlyVisible ? (await games).filter(({ visible }) => visible) : games;
}

/** The games with these ids, hidden ones included. They come from the collection if that has been read. */
export async function readGamesByIds(
  { repository }: Pick<Services, 'repository'>,
  ids: readonly number[],
): Promise<readonly StoredGame[]> {
  const wanted = new Set(ids);
  const last = collections.get(repository);
  if (last?.state === getState()) {
    const known = (await last.games).filter(({ id }) => wanted.has(id));
    // An import adds games long before it says so.
    if (known.length === wanted.size) return known.sort((a, b) => a.id - b.id);
  }
  const rows = await repository.gamesService.getGamesByIds([...wanted]);
  return rows.map(GameState.fromRepository);
}

async function readGames(repository: Services['repository']): Promise<readonly StoredGame[]> {
  const [rows, plays] = await Promise.all([
    repository.gamesService.getGames({ onlyVisible: false }),
    repository.countsService.getPlaysByGame(),
  ]);
  const games = rows.map(row => {
    const played = plays.get(row.id);
    // In place: to copy so many games once more takes as long as reading them.
    return Object.assign(GameState.fromRepository(row), {
      countPlays: played?.countPlays ?? 0,
      lastPlay: played ? getStringDB(played.lastPlay) : null,
    });
  });
  return games.sort(byTitle);
}
