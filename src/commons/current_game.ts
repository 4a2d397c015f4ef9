import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';
import { LoadCurrentGameAction, LoadCurrentGameNoLocalAction } from '#/store/current_game';

/** What follows opens the game's page. With breadcrumbs, going back there shows the game before. */
type Options = Readonly<{ useBreadcrumbs?: boolean }>;
type BGGOptions = Options &
  Readonly<{
    /** BGG may take long. Asked before the game becomes the current one: another page may need that. */
    isWanted?: () => boolean;
  }>;

/** A game that the log does not know comes from BGG. Gives false when it cannot be had. */
export async function loadCurrentGameByBGGId(
  services: Services,
  bggId: number,
  { useBreadcrumbs = false, isWanted = () => true }: BGGOptions = {},
): Promise<boolean> {
  if (!GameState.hasBggId({ bggId })) return false;
  const { store, repository, bgg, images } = services;
  const row = await repository.gamesService.getGameByBGGId(bggId);
  if (row) {
    openStoredGame(services, row, useBreadcrumbs);
    return true;
  }
  const found = await bgg.getBoardGame(bggId);
  if (EitherRef.hasErrors(found)) return false;
  const palette = await images.getImagePaletteInfo(found.item.thumbnail);
  const game = GameState.fromRepository(GameRepository.fromBoardGame(found.item, palette));
  if (isWanted()) store.dispatch(LoadCurrentGameNoLocalAction({ game, useBreadcrumbs }));
  return true;
}

/** For a game that is at hand already. If it is stored, the page gets it from the log. */
export async function loadCurrentGameByGameState(
  services: Services,
  game: GameState,
  { useBreadcrumbs = false }: Options = {},
): Promise<void> {
  const { gamesService } = services.repository;
  // One that was entered by hand is known by its row alone.
  const row =
    (game.id !== null && (await gamesService.getGameById(game.id))) ||
    (GameState.hasBggId(game) && (await gamesService.getGameByBGGId(game.bggId)));
  if (row) openStoredGame(services, row, useBreadcrumbs);
  else services.store.dispatch(LoadCurrentGameNoLocalAction({ game, useBreadcrumbs }));
}

function openStoredGame({ store }: Services, row: GameRepository, useBreadcrumbs: boolean): void {
  const open = row.visible === 1 ? LoadCurrentGameAction : LoadCurrentGameNoLocalAction;
  store.dispatch(open({ game: GameState.fromRepository(row), useBreadcrumbs }));
}
