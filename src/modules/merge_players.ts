import type { PlayerState } from '#/models/player_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';

type Person = Stored<PlayerRepository>;

/** `other` turns out to be the same person as `player`, also in plays that are yet to come from BGG. */
export const mergePlayers = (
  { repository }: Services,
  player: PlayerState,
  { id, name, bggUsername }: PlayerState,
): Promise<void> =>
  repository.transaction(async tx => {
    const { playersService, bggNotesService } = tx;
    await replaceInHistory(tx, id, player.id);
    await playersService.mergePlayers(id, player.id);
    await bggNotesService.add('formerPlayer', { name, bggUsername }, { entryId: player.id });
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
  for (const change of (await bggChangesService.getChanges('play', plays)).values()) {
    await bggChangesService.setData(change, JSON.parse(JSON.stringify(change.data), replace));
  }
}

/** People under the names that they had before, or that somebody had who was merged into them. */
export async function getFormerPlayers(
  { bggNotesService }: RepositoryService,
  people: readonly Person[],
): Promise<Person[]> {
  const notes = await bggNotesService.getNotes('formerPlayer');
  // If several had the same name, the last one counts.
  return notes
    .toReversed()
    .flatMap(({ entryId, data }) =>
      people.filter(({ id }) => id === entryId).map(person => ({ ...person, ...data })),
    );
}
