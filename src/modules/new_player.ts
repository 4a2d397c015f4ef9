import { PlayerState } from '#/models/player_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Draft } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import { ResColors } from '#/res/res_colors';
import { deleteFromPlays } from '#/sync/change_plays';

/** The row of a new player from a play, not stored yet. The colours of `others` are taken. */
export const newPerson = (
  name: string,
  bggUsername: string | null,
  others: readonly PlayerRepository[],
): PlayerRepository => ({
  id: null,
  name,
  color: ResColors.getFreeColor(others),
  me: 0,
  image: null,
  bggUsername,
  isAnonymous: 0,
  isAutoma: 0,
});

/** Stores a new player and gives back the stored one. There is one owner of the device at most. */
export async function createPlayer(
  services: Services,
  player: Draft<PlayerState>,
): Promise<PlayerState> {
  return services.repository.transaction(async ({ playersService }) => {
    const id = await playersService.addPlayer(PlayerState.toRepository(player));
    const added = { ...player, id };
    // Only an update also takes the owner's mark from the previous owner.
    if (player.me) await playersService.updatePlayer(PlayerState.toRepository(added));
    return added;
  });
}

export const savePlayer = ({ repository }: Services, player: PlayerState): Promise<void> =>
  repository.transaction(async tx => {
    const [before] = await tx.playersService.getPlayersByIds([player.id]);
    await tx.playersService.updatePlayer(PlayerState.toRepository(player));
    if (before && before.name !== player.name) {
      const { id: entryId } = player;
      await tx.bggNotesService.add('formerPlayer', { name: before.name }, { entryId });
    }
  });

/** The plays stay, with everybody else. */
export const deletePlayer = (services: Services, id: number): Promise<void> =>
  deleteFromPlays(services, 'person', id);
