import { ComplexGameState } from '#/models/complex_game_state';
import type { Services } from '#/modules/services';

/** The weight classes, which decide how many points a place is worth. The lightest one comes first. */
export async function readComplexGames({
  repository,
}: Pick<Services, 'repository'>): Promise<readonly ComplexGameState[]> {
  const rows = await repository.gamesService.getComplexGames();
  return rows.map(ComplexGameState.fromRepository).sort((a, b) => a.maxWeight - b.maxWeight);
}
