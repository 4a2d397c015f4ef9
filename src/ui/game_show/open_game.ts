import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import { type Problem, problemOf } from '#/lists/ask_bgg';
import { GameState } from '#/models/game_state';
import type { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';
import { downloadGame } from '#/modules/stored_game';

/**
 * Opens the page of a game. Stored games open at once, and the page reads the log by itself. Other games are
 * looked up in the log first, which may know more than the list that shows them.
 */
export async function openGame(app: App, game: GameState): Promise<void> {
  if (game.id !== null) return open(app, game, game.visible);
  const isWanted = stillHere(app);
  const row = await findRow(app, game);
  if (isWanted()) open(app, row ? GameState.fromRepository(row) : game, row?.visible === 1);
}

/** A game that the log does not know comes from BGG. */
export async function openGameByBGGId(app: App, bggId: number): Promise<Problem> {
  const isWanted = stillHere(app);
  const row = await findRow(app, { id: null, bggId });
  const found = row ? EitherRef.item(row) : await downloadGame(app, bggId);
  if (EitherRef.hasErrors(found)) return problemOf(found.error);
  if (isWanted()) open(app, GameState.fromRepository(found.item), row?.visible === 1);
  return null;
}

const open = ({ navigator }: App, game: GameState, local: boolean) =>
  void navigator.push('/game', { game, local });

/** A game that was entered by hand is known by its row alone. */
export async function findRow(
  { repository }: Pick<App, 'repository'>,
  game: Pick<GameState, 'id' | 'bggId'>,
): Promise<GameRepository | null> {
  const { gamesService } = repository;
  const row = game.id === null ? null : await gamesService.getGameById(game.id);
  return row ?? (GameState.hasBggId(game) ? gamesService.getGameByBGGId(game.bggId) : null);
}
