import type { App } from '#/app/app';
import { updateMe } from '#/lists/players';
import type { PlayerState } from '#/models/player_state';

/** Those who always play themselves do not have to say so, unless others have been chosen already. */
export async function addMe(
  app: App,
  players: () => readonly PlayerState[],
  onPlayers: (players: readonly PlayerState[]) => void,
): Promise<void> {
  if (!app.store.getState().preferences.addMePlayerInPlay) return;
  const me = await updateMe(app);
  if (me && players().length === 0) onPlayers([me]);
}
