/*
 * Builds the menu of the player page and runs the dialogs behind it. Each action asks first and
 * then calls the model, so leaving a dialog without an answer changes nothing. Merging, photo,
 * deleting and editing are offered for named players, and without a player the menu is empty.
 */
import { useApp } from '#/app/app';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import { isNamedOnBgg } from '#/sync/when_bgg_follows';
import type { PlayerShowModel } from '#/ui/player_show/viewmodels/player_show_container_view_model';
import { askToDelete, askToDeleteFromPlays } from '#/ui/widgets/dialog/ask_to_delete';
import { showRecordItem } from '#/ui/widgets/dialog/show_text';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { choosePhoto } from '#/ui/widgets/pictures/choose_photo';
import { PlayerTypeImageDialog } from '#/ui/widgets/pictures/picture_source_dialogs';
import { PlayerDialog } from '#/ui/widgets/players/player_dialog';
import { PlayersDialog } from '#/ui/widgets/players/players_dialog';

export function usePlayerMenu(model: PlayerShowModel): readonly AnimatedButtonContent[] {
  const app = useApp();
  const { navigator, texts } = app;
  const { player, test } = model;
  // This return has to stay below useApp, because React needs the same hooks in each render.
  if (!player) return [];
  // Anonymous players and automas get none of the four editing entries; at most the test entry
  // remains for them.
  const isNamed = !player.isAnonymous && !player.isAutoma;

  // The player of the page stays and the chosen one is merged into it. Whether that is possible is
  // found out before the question, since it decides the text and the buttons.
  const merge = async () => {
    const other = await navigator.push(PlayersDialog, { except: player });
    if (!other) return;
    const isPossible = await model.canMerge(player, other);
    const counts = await model.countPlays();
    // They often have the same name.
    const describe = ({ id, name }: PlayerState) =>
      `${name} (${texts.replaceText('count_plays', '0', counts.get(id) ?? 0)})`;
    // The lookup is skipped when both names are equal, as there is then no old name to warn about.
    const keepsOldName =
      other.name !== player.name && (await isNamedOnBgg(app, 'playerId', other.id));
    const question = texts.replaceSomeText('merge_another_player_msg', {
      '%%USER%%': describe(player),
      '%%DELETE_USER%%': describe(other),
    });
    const message = isPossible
      ? `${question} ${keepsOldName ? texts.text('old_name_on_bgg') : ''}`.trim()
      : texts.text('merge_another_player_not_possible_msg');
    const confirmed = await navigator.push(SimpleAlertDialog, {
      icon: 'merge',
      title: texts.text('merge_another_player_on_this'),
      message,
      showCancel: isPossible,
    });
    // The dialog also appears as a plain notice when merging is not possible. Closing that notice
    // with its button can count as a confirmation, so isPossible is checked again.
    if (confirmed && isPossible) await model.merge(player, other);
  };

  const changePhoto = async () => {
    const source = await navigator.push(PlayerTypeImageDialog, { hasPhoto: player.image !== null });
    if (source === 'DELETE') {
      const isSure = await askToDelete(app, 'delete_photo', 'delete_generic_msg', player.name);
      if (isSure) await model.savePhoto(player, null);
      return;
    }
    // Without a source no photo is asked for, and without a photo nothing is saved.
    const photo = source && (await choosePhoto(app, source));
    if (photo) await model.savePhoto(player, photo);
  };

  const deletePlayer = async () => {
    if (!(await askToDeleteFromPlays(app, 'playerId', player))) return;
    // Deleting is not awaited, so the page closes at once.
    void model.deletePlayer(player);
    navigator.pop();
  };

  const edit = async () => {
    const edited = await navigator.push(PlayerDialog, { player });
    // The id is set last, so the edited values go to this player whatever id the dialog returns.
    if (edited) await model.savePlayer({ ...edited, id: player.id });
  };

  const items: readonly (AnimatedButtonContent | false)[] = [
    test && showRecordItem(app, () => PlayerState.toString(player)),
    isNamed && {
      label: texts.text('merge_another_player_on_this'),
      icon: ResIcons.players,
      onPressed: merge,
    },
    isNamed && { label: texts.text('load_photo'), icon: 'image', onPressed: changePhoto },
    isNamed && { label: texts.text('delete'), icon: 'delete', onPressed: deletePlayer },
    isNamed && { label: texts.text('edit'), icon: 'edit', onPressed: edit },
  ];
  // Conditions that do not hold leave false in the list, which is taken out here.
  return items.filter(item => item !== false);
}
