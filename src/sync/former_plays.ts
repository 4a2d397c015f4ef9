import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';

/**
 * A play that was sent to two accounts has an id in each, but its row has room for one. Without the
 * other it would come in a second time from that account, or go there a second time.
 */

/** For the transaction in which these plays give up their ids on BGG. */
export async function noteFormerIds(
  { bggNotesService }: RepositoryService,
  plays: readonly Stored<PlaysRepository>[],
): Promise<void> {
  const ids = plays.flatMap(({ id, bggPlayId }) => (bggPlayId ? [[bggPlayId, id]] : []));
  if (ids.length === 0) return;
  const noted = await bggNotesService.getNote('formerPlays');
  await bggNotesService.note('formerPlays', { ...noted?.data, ...Object.fromEntries(ids) });
}

/** Gives plays the ids back that they have in an account. `plays` are all of that account. */
export const recogniseFormerPlays = (
  { repository }: Services,
  plays: readonly PlayRef[],
): Promise<void> =>
  repository.transaction(async tx => {
    const former = (await tx.bggNotesService.getNote('formerPlays'))?.data;
    if (!former) return;
    const onBgg = new Set(plays.map(({ id }) => id));
    const idThere = new Map(plays.map(({ id }) => [former[id ?? 0], id]));
    const found = (await tx.playsService.getAllPlays()).filter(
      ({ id, bggPlayId }) => idThere.has(id) && !onBgg.has(bggPlayId),
    );
    await noteFormerIds(tx, found);
    await tx.importService.updatePlays(
      found.map(({ id }) => [id, { bggPlayId: idThere.get(id) ?? null }]),
    );
  });
