import type { PlayerState } from '#/models/player_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { getFormerNames } from '#/sync/former_names';

type Person = Stored<PlayerRepository>;

/** `other` turns out to be the same person as `player`, also in plays that are yet to come from BGG. */
export const mergePlayers = (
  { repository }: Services,
  player: PlayerState,
  other: PlayerState,
): Promise<void> =>
  repository.transaction(async tx => {
    const { playersService, bggNotesService } = tx;
    await replaceInHistory(tx, other.id, player.id);
    await playersService.mergePlayers(other.id, player.id);
    const data = { name: other.name, bggUsername: other.bggUsername, survivorId: player.id };
    await bggNotesService.note('mergedPlayer', data, { entryId: other.id });
  });

/** The plays on BGG name the same person as before, so BGG need not be told. */
async function replaceInHistory(
  { bggChangesService, playsService }: RepositoryService,
  id: number,
  survivorId: number,
): Promise<void> {
  const plays = await playsService.getPlayIdsByPlayer(id, null, null);
  const replace = (name: string, value: unknown) =>
    name === 'person' && value === id ? survivorId : value;
  for (const change of await bggChangesService.getChangesOf('play', plays)) {
    await bggChangesService.setData(change, JSON.parse(JSON.stringify(change.data), replace));
  }
}

/**
 * The people whom BGG may know by another name, under that name: their own former one, or that of a player
 * who was merged into them.
 */
export async function getMergedPlayers(
  repository: RepositoryService,
  people: readonly Person[],
): Promise<Person[]> {
  const merged = await repository.bggNotesService.getNotes('mergedPlayer');
  const survivors = new Map(merged.map(({ entryId, data }) => [entryId, data.survivorId]));
  const find = (id: number) => {
    let last = id;
    // The surviving player may have been merged again since. As older versions reused ids, the chain can be a
    // circle.
    const passed = new Set<number>();
    while (survivors.has(last) && !passed.has(last)) {
      passed.add(last);
      last = survivors.get(last) ?? last;
    }
    return people.find(person => person.id === last);
  };
  const former = await getFormerNames(repository, 'players');
  const aliases = [
    ...merged.map(({ data: { survivorId, ...alias } }) => [survivorId, alias] as const),
    ...former.map(([name, id]) => [id, { name }] as const),
  ];
  return aliases.flatMap(([id, alias]) => {
    const person = find(id);
    return person ? { ...person, ...alias } : [];
  });
}
