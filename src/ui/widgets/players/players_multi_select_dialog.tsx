/*
 * Connects the general multi-select sheet to the view model of the players. The sheet gets the
 * list and calls back to draw a row or to add somebody; the new player is first edited in
 * PlayerDialog and then created.
 */
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import type { PlayerState } from '#/models/player_state';
import { MultiSelectSheet } from '#/ui/widgets/dialog/multi_select_sheet';
import { PlayerDialog } from '#/ui/widgets/players/player_dialog';
import { PlayerDialogItem } from '#/ui/widgets/players/player_dialog_item';
import { PlayersMultiSelectViewModel } from '#/ui/widgets/players/viewmodels/players_dialog_view_model';

type Props = {
  close: Close<readonly PlayerState[]>;
  selectedIds?: readonly number[];
};

/** Chooses any number of players. Its result is all of them, by name, or null when nothing has changed. */
export function PlayersMultiSelectDialog({ close, selectedIds = [] }: Props) {
  const { navigator } = useApp();
  // All that the view model has besides create is passed on as props of the sheet, so a member
  // added there ends up in the sheet too.
  const { create, ...list } = useViewModel(PlayersMultiSelectViewModel);
  return (
    <MultiSelectSheet
      close={close}
      of="players"
      {...list}
      add={async name => {
        const player = await navigator.push(PlayerDialog, { name });
        // A cancelled dialog gives null, which is passed on without creating anybody.
        return player && create(player);
      }}
      selectedIds={selectedIds}
      row={(player, selected, onTap) => (
        <PlayerDialogItem player={player} selected={selected} onTap={onTap} />
      )}
    />
  );
}
