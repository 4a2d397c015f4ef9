/*
 * Lets the user tick players in a shared multi-select sheet. The view model supplies the list and
 * the creation of players; this component adds the dialog for a new one and the look of a row. It
 * keeps no selection itself, but passes the ids in and the changes out.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { PlayerState } from '#/models/player_state';
import { MultiSelectSheet } from '#/ui/widgets/dialog/multi_select_sheet';
import { PlayerDialog } from '#/ui/widgets/dialog/player_dialog';
import { PlayerDialogItem } from '#/ui/widgets/dialog/player_dialog_item';
import { PlayersDialogViewModel } from '#/ui/widgets/dialog/viewmodels/players_dialog_view_model';

type Props = {
  selectedIds?: readonly number[];
  /** Called with all chosen players, by name, after every change. */
  onChanged: (players: readonly PlayerState[]) => void;
};

/** Chooses any number of players. */
export function PlayersMultiSelectDialog({ selectedIds = [], onChanged }: Props) {
  const { navigator } = useApp();
  // The sheet gets all of the view model but `create`, which is needed below.
  const { create, ...list } = useViewModel(PlayersDialogViewModel);
  return (
    <MultiSelectSheet
      of="players"
      {...list}
      add={async name => {
        const player = await navigator.push(PlayerDialog, { name });
        // Without a player from the dialog, nothing is created and the empty result goes back to
        // the sheet.
        return player && create(player);
      }}
      selectedIds={selectedIds}
      onChanged={onChanged}
      row={(player, selected, onTap) => (
        <PlayerDialogItem player={player} selected={selected} onTap={onTap} />
      )}
    />
  );
}
