import type { StoredGame } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { PlayerState } from '#/models/player_state';
import { readIds } from '#/models/stored_values';
import { readGamesByIds } from '#/modules/collection';
import type { Services } from '#/modules/services';

/** The columns that the rows of game nights and leagues share. */
type Row = Readonly<{ players: string; games: string; locationId: number | null }>;

/**
 * Replaces the ids in the rows of game nights or leagues with the players, games and locations, in the stored
 * order. Deleted ones are left out.
 */
export async function readMembers<R extends Row, State>(
  services: Services,
  rows: readonly R[],
  fromRepository: (
    row: R,
    games: readonly StoredGame[],
    location: LocationState | null,
    players: readonly PlayerState[],
  ) => State,
): Promise<State[]> {
  const { repository } = services;
  const [players, games, locations] = await Promise.all([
    repository.playersService.getPlayersByIds(rows.flatMap(row => readIds(row.players))),
    readGamesByIds(
      services,
      rows.flatMap(row => readIds(row.games)),
    ),
    repository.locationsService.getLocationsByIds(rows.flatMap(row => row.locationId ?? [])),
  ]);
  const playerOf = new Map(players.map(row => [row.id, PlayerState.fromRepository(row)]));
  const gameOf = new Map(games.map(game => [game.id, game]));
  const locationOf = new Map(locations.map(row => [row.id, LocationState.fromRepository(row)]));
  return rows.map(row =>
    fromRepository(
      row,
      readIds(row.games).flatMap(id => gameOf.get(id) ?? []),
      locationOf.get(row.locationId ?? 0) ?? null,
      readIds(row.players).flatMap(id => playerOf.get(id) ?? []),
    ),
  );
}
