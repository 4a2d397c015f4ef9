import { GameState, type StoredGame } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';
import { linkGamesByName } from '#/sync/same_games';

export const isStored = (game: GameState | null): game is StoredGame =>
  game !== null && game.id !== null;

/**
 * The game with this BGG id. A game that only BGG knows is stored first, outside of the collection. null when
 * BGG does not answer, or has no such game.
 */
export async function getOrAddGame(services: Services, bggId: number): Promise<StoredGame | null> {
  if (!GameState.hasBggId({ bggId })) return null;
  const { repository } = services;
  const known = await repository.gamesService.getGameByBGGId(bggId);
  if (known) return GameState.fromRepository(known);
  const { item } = await downloadGame(services, bggId);
  return item && addOnce(services, { ...item, visible: 0 });
}

/** The game as a new row of the collection, not stored yet. */
export async function downloadGame(
  { bgg, images }: Services,
  bggId: number,
): Promise<EitherRef<GameRepository>> {
  if (!GameState.hasBggId({ bggId })) return EitherRef.error({ kind: 'NOT_THERE' });
  const answer = await bgg.getBoardGame(bggId);
  if (EitherRef.hasErrors(answer)) return answer;
  const palette = await images.getImagePaletteInfo(answer.item.thumbnail);
  return EitherRef.item(GameRepository.fromBoardGame(answer.item, palette));
}

/** A second tap may have stored the game while it was being downloaded. */
const addOnce = (services: Services, game: GameRepository): Promise<StoredGame> =>
  services.repository.transaction(async tx => {
    const read = () => tx.gamesService.getGameByBGGId(game.bggId ?? 0);
    const known = await read();
    if (known) return GameState.fromRepository(known);
    const id = await tx.gamesService.addGame(game);
    await linkGamesByName(services, tx, game.name);
    return GameState.fromRepository((await read()) ?? { ...game, id });
  });
