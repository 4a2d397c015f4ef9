import type { App } from '#/app/app';
import type { StoredGame } from '#/models/game_state';
import { createGame } from '#/modules/new_game';
import { ResIcons } from '#/res/res_icons';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';

/** Creates a game that BGG does not know, once the user has named it. */
export async function askForGame(app: App, name = ''): Promise<StoredGame | null> {
  const given = await app.navigator.push(EditTextDialog, {
    icon: ResIcons.games,
    message: app.texts.text('game_name'),
    defaultName: name.trim(),
  });
  return given?.trim() ? createGame(app, given.trim()) : null;
}
