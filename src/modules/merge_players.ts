import type { PlayerState } from '#/models/player_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import { moveChosenPlayers } from '#/modules/chosen_players';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { replaceInHistory } from '#/sync/change_plays';

type Person = Stored<PlayerRepository>;

/** `other` turns out to be the same person as `player`, also in plays that are yet to come from BGG. */
export async function mergePlayers(
  services: Services,
  player: PlayerState,
  { id, name, bggUsername }: PlayerState,
): Promise<void> {
  await services.repository.transaction(async tx => {
    const { playersService, bggNotesService } = tx;
    const plays = await tx.playsService.getPlayIdsByPlayer(id, null, null);
    await replaceInHistory(tx, plays, 'person', id, player.id);
    await playersService.mergePlayers(id, player.id);
    await bggNotesService.add('formerPlayer', { name, bggUsername }, { entryId: player.id });
  });
  moveChosenPlayers(services, chosen => (chosen === id ? player.id : chosen));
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
