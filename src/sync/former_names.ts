import type { RepositoryService } from '#/services/repositories/repository_service';

/**
 * BGG keeps the old name in its plays, and goes on suggesting it. `id`: the player or location that had it.
 */
export async function noteFormerName(
  { bggNotesService }: RepositoryService,
  of: 'players' | 'locations',
  name: string,
  id: number,
): Promise<void> {
  const noted = (await bggNotesService.getNote('formerNames'))?.data;
  const names = { players: {}, locations: {}, ...noted };
  await bggNotesService.note('formerNames', { ...names, [of]: { ...names[of], [name]: id } });
}

/** The ids here by the names that they had. */
export async function getFormerNames(
  { bggNotesService }: RepositoryService,
  of: 'players' | 'locations',
): Promise<(readonly [name: string, id: number])[]> {
  const noted = await bggNotesService.getNote('formerNames');
  return Object.entries(noted?.data[of] ?? {});
}
