import type { App } from '#/app/app';
import { readComplexGames } from '#/lists/complex_games';
import { updateMe } from '#/lists/players';
import { reading } from '#/lists/reading';
import type { ComplexGameState } from '#/models/complex_game_state';
import type { PlayerState } from '#/models/player_state';
import type { PayloadAction } from '#/store/action';

/** Adds the owner of the device if the user wants that (`addMePlayerInPlay`) and has chosen nobody yet. */
export async function addMe(
  app: App,
  players: () => readonly PlayerState[],
  onPlayers: (players: readonly PlayerState[]) => void,
): Promise<void> {
  if (!app.store.getState().preferences.addMePlayerInPlay) return;
  const me = await updateMe(app);
  if (me && players().length === 0) onPlayers([me]);
}

/** The weight classes, by which the form sorts the games. */
export const readCategories = (
  load: (categories: readonly ComplexGameState[]) => PayloadAction<unknown>,
) => reading(['ComplexGame'], async (app: App, show) => show(load(await readComplexGames(app))));
