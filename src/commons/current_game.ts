import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';
import { LoadCurrentGameAction, LoadCurrentGameNoLocalAction } from '#/store/current_game';

/** What follows opens the game's page. With breadcrumbs, going back there shows the game before. */
type Options = Readonly<{ useBreadcrumbs?: boolean }>;

/** A game that the log does not know comes from BGG. Gives false when it cannot be had. */
export async function loadCurrentGameByBGGId(
  services: Services,
  bggId: number,
  { useBreadcrumbs = false }: Options = {},
): Promise<boolean> {
  if (!GameState.hasBggId({ bggId })) return false;
  if (await loadStoredGame(services, bggId, useBreadcrumbs)) return true;
  const { store, bgg, images } = services;
  const found = await bgg.getBoardGame(bggId);
  if (EitherRef.hasErrors(found)) return false;
  const palette = await images.getImagePaletteInfo(found.item.thumbnail);
  const game = GameState.fromRepository(GameRepository.fromBoardGame(found.item, palette));
  store.dispatch(LoadCurrentGameNoLocalAction({ game, useBreadcrumbs }));
  return true;
}

/** For a game of BGG that is at hand already. If it is stored, the page gets it from the log. */
export async function loadCurrentGameByGameState(
  services: Services,
  game: GameState,
  { useBreadcrumbs = false }: Options = {},
): Promise<void> {
  const isStored =
    GameState.hasBggId(game) && (await loadStoredGame(services, game.bggId, useBreadcrumbs));
  if (!isStored) services.store.dispatch(LoadCurrentGameNoLocalAction({ game, useBreadcrumbs }));
}

async function loadStoredGame(
  { store, repository }: Services,
  bggId: number,
  useBreadcrumbs: boolean,
): Promise<boolean> {
  const row = await repository.gamesService.getGameByBGGId(bggId);
  if (!row) return false;
  const open = row.visible === 1 ? LoadCurrentGameAction : LoadCurrentGameNoLocalAction;
  store.dispatch(open({ game: GameState.fromRepository(row), useBreadcrumbs }));
  return true;
}
