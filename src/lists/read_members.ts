import type { StoredGame } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { PlayerState } from '#/models/player_state';
import { readIds } from '#/models/stored_values';
import { readGamesByIds } from '#/modules/collection';
import type { Services } from '#/modules/services';

/** What a game night and a league have in common: the ids of who plays what, and where. */
type Row = Readonly<{ players: string; games: string; locationId: number | null }>;

/**
 * Game nights or leagues with their players, games and places instead of ids, in the order in which
 * they are stored. What has been deleted is left out.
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
