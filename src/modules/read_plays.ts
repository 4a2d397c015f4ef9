import { GameState, type StoredGame } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { PlayersPlaysState } from '#/models/players_plays_state';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import type { RepositoryService } from '#/services/repositories/repository_service';

type Row = Stored<PlaysRepository>;

/** Objects that many plays refer to, each of them built once. */
type Known = Readonly<{
  games: Map<number, StoredGame>;
  locations: Map<number, LocationState>;
  players: Map<number, PlayerState>;
}>;
const nothing = (): Known => ({ games: new Map(), locations: new Map(), players: new Map() });

/**
 * The plays of these rows with all that belongs to them, in the order of the rows. It asks as many
 * questions for a thousand plays as for one. A play whose game is gone is left out.
 */
export async function readPlays(
  { gamesService, locationsService, playsService, playersService }: RepositoryService,
  rows: readonly Row[],
  { games, locations, players } = nothing(),
): Promise<PlayState[]> {
  if (rows.length === 0) return [];
  const [newGames, newLocations, results] = await Promise.all([
    gamesService.getGamesByIds(
      missing(
        rows.map(({ gameId }) => gameId),
        games,
      ),
    ),
    locationsService.getLocationsByIds(
      missing(
        rows.map(({ locationId }) => locationId),
        locations,
      ),
    ),
    playsService.getPlayersByPlayIds(rows.map(({ id }) => id)),
  ]);
  const newPlayers = await playersService.getPlayersByIds(
    missing(
      results.map(({ playerId }) => playerId),
      players,
    ),
  );
  for (const game of newGames) games.set(game.id, GameState.fromRepository(game));
  for (const row of newLocations) locations.set(row.id, LocationState.fromRepository(row));
  for (const player of newPlayers) players.set(player.id, PlayerState.fromRepository(player));

  const resultsOf = new Map<number, PlayersPlaysState[]>(rows.map(({ id }) => [id, []]));
  for (const result of results) {
    const player = players.get(result.playerId);
    if (player)
      resultsOf.get(result.playId)?.push(PlayersPlaysState.fromRepository(result, player));
  }
  return rows.flatMap(row => {
    const game = games.get(row.gameId);
    const location = locations.get(row.locationId ?? 0) ?? null;
    return game ? PlayState.fromRepository(row, game, location, resultsOf.get(row.id) ?? []) : [];
  });
}

/** null when the play or its game is gone. */
export async function readPlay(
  repository: RepositoryService,
  id: number,
): Promise<PlayState | null> {
  const [play = null] = await readPlays(
    repository,
    await repository.playsService.getPlaysByIds([id]),
  );
  return play;
}

/**
 * The plays with these ids, newest first, however many there are: a few hundred at a time, so that
 * the page can answer taps and keys in between.
 */
export async function* readManyPlays(
  repository: RepositoryService,
  ids: readonly number[],
): AsyncGenerator<PlayState[]> {
  const known = nothing();
  for (let start = 0; start < ids.length; start += PART) {
    const rows = await repository.playsService.getPlaysByIds(ids.slice(start, start + PART));
    yield await readPlays(repository, rows, known);
  }
}

const PART = 500;

const missing = (
  ids: readonly (number | null)[],
  known: ReadonlyMap<number, unknown>,
): number[] => [...new Set(ids.filter(id => id !== null && !known.has(id)) as number[])];
