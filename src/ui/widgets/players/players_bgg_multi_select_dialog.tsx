/*
 * Offers BGG usernames to tick, from two sources: players who have one, and names passed in or
 * typed here. The state holds names only; the player behind a name is looked up while rendering,
 * for the picture and the title. Typed and ticked names are kept apart, so that unticking a name
 * doesn't take its row away. The OK bar closes the sheet with a sorted copy of the ticked names.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import type { PlayerState } from '#/models/player_state';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { OkBar } from '#/ui/widgets/dialog/ok_bar';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { IconWithSignal } from '#/ui/widgets/pictures/icon_with_signal';
import { PlayerAvatar, TextAvatar } from '#/ui/widgets/players/avatars';
import css from '#/ui/widgets/players/players_bgg_multi_select_dialog.module.css';
import { PlayersDialogViewModel } from '#/ui/widgets/players/viewmodels/players_dialog_view_model';

type Props = {
  close: Close<readonly string[]>;
  /** BGG usernames. */
  names: readonly string[];
};

/**
 * Chooses people by their BGG usernames: players of the log who have one, and any others. Its result
 * is all names that are ticked, or null when the user goes back.
 */
export function PlayersBGGMultiSelectDialog({ close, names }: Props) {
  const { navigator, texts } = useApp();
  const { items } = useViewModel(PlayersDialogViewModel);
  const [selected, setSelected] = useState(names);
  // Starts with the names passed in, or one that belongs to no player would be ticked without a
  // row to untick it. Names are added to this list but not taken out.
  const [typed, setTyped] = useState(names);
  const [onlySelected, setOnlySelected] = useState(false);
  useAskBeforeLosing(selected);

  // Keyed by the exact username, so a different case makes a different key. If two players share
  // one, the later replaces the earlier and one row stands for both. While items is null the map
  // is empty.
  const playerOf = new Map(
    (items ?? []).flatMap(player =>
      player.bggUsername ? [[player.bggUsername, player] as [string, PlayerState]] : [],
    ),
  );
  // The name is the key of its row, so it may appear once only, which the Set ensures. Players
  // come first: with ann and bob as players and bob and cy typed, the rows are ann, bob, cy.
  const known = [...new Set([...playerOf.keys(), ...typed])];
  // Worked out at each render, so in this view a row disappears as soon as it is unticked.
  const shown = onlySelected ? known.filter(name => selected.includes(name)) : known;
  const toggle = (name: string) =>
    setSelected(
      selected.includes(name) ? selected.filter(other => other !== name) : [...selected, name],
    );
  const add = async () => {
    const name = await navigator.push(EditTextDialog, {
      icon: 'person_add',
      message: texts.text('username_bgg'),
    });
    // No name and a blank one both end here, with nothing changed.
    if (!name?.trim()) return;
    setTyped([...typed, name.trim()]);
    // The name may be ticked already; listed twice, it would raise the count in the title. A
    // duplicate in typed does no harm, since known removes it.
    setSelected([...new Set([...selected, name.trim()])]);
  };

  return (
    <SideSheet
      title={texts.replaceText('items_selected', '%%games%%', selected.length)}
      action={
        <IconButton
          color="inherit"
          aria-label={texts.text('only_selected')}
          aria-pressed={onlySelected}
          onClick={() => setOnlySelected(!onlySelected)}
        >
          <IconWithSignal icon="checklist" signal={onlySelected} />
        </IconButton>
      }
    >
      <ScrollBox>
        <Typography variant="small" component="p" align="center" className={css.explanation}>
          {texts.text('public_challenges_bgg_user_msg')}
        </Typography>
        {items === null ? (
          <Loading />
        ) : (
          shown.map(name => {
            // Undefined for a name that no player has: the row then shows the initials of the
            // name, and no subtitle.
            const player = playerOf.get(name);
            return (
              <SelectableRow
                key={name}
                selected={selected.includes(name)}
                leading={
                  player ? (
                    <PlayerAvatar player={player} size={46} />
                  ) : (
                    <TextAvatar text={name} initials size={46} />
                  )
                }
                title={player?.name || name}
                subtitle={player?.name ? name : ''}
                onTap={() => toggle(name)}
              />
            );
          })
        )}
        <div className={css.add}>
          <ActionButtonDialog text={texts.text('add_bgg_user')} onPressed={add} />
        </div>
      </ScrollBox>
      <OkBar onPressed={() => close(selected.toSorted())} />
    </SideSheet>
  );
}
