import type { PlayerState } from '#/models/player_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';

type Person = Stored<PlayerRepository>;

/** `other` turns out to be the same person as `player`, also in plays that are yet to come from BGG. */
export const mergePlayers = (
  { repository }: Services,
  player: PlayerState,
  other: PlayerState,
): Promise<void> =>
  repository.transaction(async ({ playersService, bggNotesService }) => {
    await playersService.mergePlayers(other.id, player.id);
    const data = { name: other.name, bggUsername: other.bggUsername, survivorId: player.id };
    await bggNotesService.note('mergedPlayer', data, { entryId: other.id });
  });

/** Those of these people who also go by the name of somebody merged into them, under that name. */
export async function getMergedPlayers(
  { repository }: Services,
  people: readonly Person[],
): Promise<Person[]> {
  const merged = await repository.bggNotesService.getNotes('mergedPlayer');
  const survivors = new Map(merged.map(({ entryId, data }) => [entryId, data.survivorId]));
  return merged.flatMap(({ data: { name, bggUsername, survivorId } }) => {
    let id = survivorId;
    // Who stayed then may have been merged since. Older versions gave ids anew, so that it may go in a circle.
    const passed = new Set<number>();
    for (let next = survivors.get(id); next !== undefined && !passed.has(id); ) {
      passed.add(id);
      id = next;
      next = survivors.get(id);
    }
    const survivor = people.find(person => person.id === id);
    return survivor ? { ...survivor, name, bggUsername } : [];
  });
}
