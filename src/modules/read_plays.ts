import { GameState } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { PlayersPlaysState } from '#/models/players_plays_state';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import type { RepositoryService } from '#/services/repository_service';

type Row = Stored<PlaysRepository>;

/**
 * The plays of these rows with all that belongs to them, in the order of the rows. It asks as many
 * questions for a thousand plays as for one. A play whose game is gone is left out.
 */
export async function readPlays(
  { gamesService, locationsService, playsService, playersService }: RepositoryService,
  rows: readonly Row[],
): Promise<PlayState[]> {
  if (rows.length === 0) return [];
  const [games, locations, results] = await Promise.all([
    gamesService.getGamesByIds(distinct(rows.map(({ gameId }) => gameId))),
    locationsService.getLocationsByIds(distinct(rows.map(({ locationId }) => locationId))),
    playsService.getPlayersByPlayIds(rows.map(({ id }) => id)),
  ]);
  const players = await playersService.getPlayersByIds(
    distinct(results.map(({ playerId }) => playerId)),
  );

  // What many plays have in common is one object for all of them.
  const gameOf = byId(games, GameState.fromRepository);
  const locationOf = byId(locations, LocationState.fromRepository);
  const playerOf = byId(players, PlayerState.fromRepository);
  const resultsOf = new Map<number, PlayersPlaysState[]>(rows.map(({ id }) => [id, []]));
  for (const result of results) {
    const player = playerOf.get(result.playerId);
    if (player) resultsOf.get(result.playId)?.push(PlayersPlaysState.of(result, player));
  }
  return rows.flatMap(row => {
    const game = gameOf.get(row.gameId);
    const location = locationOf.get(row.locationId ?? 0) ?? null;
    return game ? PlayState.fromRepository(row, game, location, resultsOf.get(row.id) ?? []) : [];
  });
}

const distinct = (ids: readonly (number | null)[]): number[] => [
  ...new Set(ids.filter(id => id !== null)),
];

const byId = <R extends Readonly<{ id: number }>, T>(rows: readonly R[], read: (row: R) => T) =>
  new Map(rows.map(row => [row.id, read(row)]));
