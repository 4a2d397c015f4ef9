/*
 * Asks for a player in a dialog that starts with the given name, and creates nothing when it
 * closes without one.
 */
import type { App } from '#/app/app';
import { createPlayer } from '#/modules/new_player';
import { PlayerDialog } from '#/ui/widgets/players/player_dialog';

export async function addPlayer(app: App, name = ''): Promise<void> {
  const player = await app.navigator.push(PlayerDialog, { name });
  if (player) await createPlayer(app, player);
}
