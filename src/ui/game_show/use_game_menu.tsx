/*
 * Builds the list of actions behind the floating button of a game's page. What is on offer depends
 * on whether the game is in the collection, is lent out and is known to BGG. Each action asks the
 * user what it needs, stops quietly if the dialog is left, and then lets the model do the work.
 * The list is made anew on each render, so it follows the model.
 */
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { launchUrlOrShowSnackbar, showErrorSnackbar, showSnackbar } from '#/app/feedback';
import { GameState } from '#/models/game_state';
import { isStored } from '#/modules/stored_game';
import { LogsModule } from '#/platform/logs_module';
import { ResData } from '#/res/res_data';
import { ResIcons } from '#/res/res_icons';
import { logPlay } from '#/ui/game_show/log_play';
import type { GameShowModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { askToDeleteGame } from '#/ui/widgets/dialog/ask_to_delete';
import { showRecordItem } from '#/ui/widgets/dialog/show_text';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { askIfReturned } from '#/ui/widgets/games/ask_if_returned';
import { linkToBgg } from '#/ui/widgets/games/link_game_dialog';
import { NewGameDialog } from '#/ui/widgets/games/new_game_dialog';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';
import { choosePhoto } from '#/ui/widgets/pictures/choose_photo';
import { GameTypeImageDialog } from '#/ui/widgets/pictures/picture_source_dialogs';

export function useGameMenu(model: GameShowModel): readonly AnimatedButtonContent[] {
  const app = useApp();
  const { navigator, texts } = app;
  const close = useClose();
  const { currentGame: game, borrower, local, test } = model;
  // Without a game there is nothing to act on. The hooks above have run by then, as React needs
  // them to on each render.
  if (!game) return [];

  const lend = async () => {
    const name = await navigator.push(EditTextDialog, {
      icon: 'folder_open',
      message: texts.text('friend_name'),
    });
    // Both a dialog that was left and an empty name end here, so no loan without a name is stored.
    if (!name) return;
    await model.lendGame(name);
    showSnackbar(app, texts.replaceText('game_lent_to', '%name%', name));
  };

  // Only a new picture is handled here; the answer DELETE changes nothing. Choosing and storing
  // share one try, so a failure of either is logged and shown.
  const changeImage = async () => {
    const source = await navigator.push(GameTypeImageDialog);
    if (!source || source === 'DELETE') return;
    try {
      const picture = await choosePhoto(app, source, { isFree: true });
      if (picture) await model.updateImage(picture);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      showErrorSnackbar(app, error);
    }
  };

  const deleteGame = async () => {
    // The test comes first, so the user is asked only about a game that has a row to delete.
    if (!isStored(game) || !(await askToDeleteGame(app, game))) return;
    // The page closes without waiting for the deletion, since what it shows is about to be gone.
    void model.deleteGame();
    close();
  };

  const addToCollection = async () => {
    const edit = await navigator.push(NewGameDialog, { game });
    if (!edit) return;
    // The model's answer decides between the two messages; false is told as BGG not answering.
    if (await model.addToCollection(edit)) {
      showSnackbar(app, texts.text('game_added_to_your_collection'));
    } else {
      showSnackbar(app, texts.text('bgg_no_answer'), { error: true });
    }
  };

  // Each entry is either an action or false, and the order here is the order in the menu. A game
  // of the collection that the user owns, that is not lent and has a BGG id gets five outside test
  // mode: lend, delete, change the image, view in BGG and create a play. Lending stays on offer
  // while a game is out.
  const items: readonly (AnimatedButtonContent | false)[] = [
    test && showRecordItem(app, () => GameState.toString(game)),
    borrower !== null && {
      label: texts.replaceText('game_lent_to', '%name%', borrower),
      icon: 'assignment_return',
      onPressed: async () => {
        if (await askIfReturned(app, game)) await model.endLoan();
      },
    },
    local && game.own && { label: texts.text('lend_game'), icon: 'folder_open', onPressed: lend },
    local && { label: texts.text('delete'), icon: 'delete', onPressed: deleteGame },
    local && { label: texts.text('change_image'), icon: 'image', onPressed: changeImage },
    GameState.hasBggId(game) && {
      label: texts.text('view_in_bgg'),
      icon: 'open_in_browser',
      onPressed: () => launchUrlOrShowSnackbar(app, ResData.bggGamePage + game.bggId),
    },
    !GameState.hasBggId(game) &&
      isStored(game) && {
        label: texts.text('link_to_bgg'),
        icon: 'travel_explore',
        // Linking is for stored games without a BGG id, so it never appears together with the
        // entry that opens the game's BGG page.
        onPressed: () => linkToBgg(app, game),
      },
    !local && {
      label: texts.text('add_to_my_collection'),
      icon: 'add',
      onPressed: addToCollection,
    },
    {
      label: texts.text('create_play'),
      icon: ResIcons.plays,
      onPressed: () => logPlay(app, model),
    },
  ];
  return items.filter(item => item !== false);
}
