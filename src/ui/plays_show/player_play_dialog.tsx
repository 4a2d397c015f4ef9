/*
 * Edits one player's result in a form that is a working copy: nothing is stored while the user
 * types. The common facts and the seat are compared with their starting values on saving and
 * handed to the caller as changes, while the custom fields are stored from here through the view
 * model. Meanwhile the dialog follows the stored play, to show the player's present name and to
 * close when the player is no longer in it.
 */
import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { openPlayer } from '#/ui/player_show/open_player';
import css from '#/ui/plays_show/player_play_dialog.module.css';
import { changesOf, ResultFields, toForm } from '#/ui/plays_show/result_fields';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { Stack } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { CustomFieldRow } from '#/ui/widgets/inputs/custom_field_row';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { readInteger } from '#/ui/widgets/inputs/number_text';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { isWhole, NumberField } from '#/ui/widgets/plays/result_controls';
import type { ResultChanges } from '#/ui/widgets/plays/viewmodels/change_result';

type Props = {
  close: Close<ResultChanges>;
  /**
   * The result as it was when the dialog was opened. It fills the form and supplies the id by
   * which the stored one is found.
   */
  result: PlayersPlaysState;
};

/**
 * All facts about how a player did. The dialog gives the changes, or null when the user cancels. Values of
 * custom fields are stored before it closes.
 */
export function PlayerPlayDialog({ close, result }: Props) {
  const app = useApp();
  const { texts } = app;
  const { play, extraDataForPlayer, onSaveExtraDataForPlayer } = useViewModel(
    PlayShowContainerViewModel,
  );
  // The player may have been deleted or renamed on the page that opens from here.
  const stored = play?.players.find(({ id }) => id === result.id);
  // Also true when the model has no play at all.
  const isGone = !stored;
  // The stored player comes first, so a new name appears at once. The given result only bridges
  // the render before the effect closes the dialog.
  const { player } = stored ?? result;
  // Closing is a side effect on the parent, so it waits until after the render. No changes are
  // passed, so there is nothing to apply.
  useEffect(() => {
    if (isGone) close();
  }, [isGone, close]);
  // Kept in state so that it stays as it was at the first render. changesOf needs this fixed
  // starting point to tell what the user has altered.
  const [before] = useState(() => toForm(result));
  const [form, setForm] = useState(before);
  const [seatBefore] = useState(String(result.seatOrder ?? ''));
  const [seatOrder, setSeatOrder] = useState(seatBefore);
  // Holds only the fields that were touched. The rows fall back to the stored value for the
  // others, and save skips them.
  const [ownValues, setOwnValues] = useState<OwnValues>({});
  // If field 7 has a general entry and one with this player's id, the second is used; without the
  // second, the general entry stands in.
  const ownFields = fieldsOf(result, extraDataForPlayer);
  const save = async () => {
    // The custom fields are stored side by side, and close waits for all of them. If one fails,
    // the dialog is not closed from here. An emptied field is an empty text, not undefined, so it
    // is stored too.
    await Promise.all(
      ownFields.map(async field => {
        const value = ownValues[field.fieldId];
        if (value !== undefined) await onSaveExtraDataForPlayer(field, result, value);
      }),
    );
    // Spreading false adds nothing, so an untouched seat is left out of the changes. With a seat
    // of 3 changed to 4, the texts differ and seatOrder is included.
    close({
      ...changesOf(before, form),
      ...(seatOrder !== seatBefore && { seatOrder: readInteger(seatOrder) }),
    });
  };
  return (
    <EditDialog
      badge={
        <ButtonBase
          aria-label={PlayerState.getName(texts, player)}
          onClick={() => openPlayer(app, player)}
          className={css.avatar}
        >
          <PlayerAvatar player={player} size={104} />
        </ButtonBase>
      }
      title={PlayerState.getName(texts, player)}
      edited={[form, seatOrder, ownValues]}
      canSave={isWhole(form.score) && isWhole(seatOrder)}
      save={save}
    >
      <Stack spacing={2}>
        <ResultFields form={form} onChanged={setForm} />
        <NumberField label={texts.text('position')} value={seatOrder} onChanged={setSeatOrder} />
      </Stack>
      {ownFields.length > 0 && (
        <Typography variant="dashboardTitle" component="h3" className={css.title}>
          {texts.text('custom_fields')}
        </Typography>
      )}
      {ownFields.map(field => (
        <CustomFieldRow
          key={field.fieldId}
          data={{ ...field, value: ownValues[field.fieldId] ?? field.value }}
          onChanged={({ fieldId }, value) => setOwnValues({ ...ownValues, [fieldId]: value })}
        />
      ))}
    </EditDialog>
  );
}

/** The values of custom fields, by the ids of the fields. */
type OwnValues = Readonly<Record<number, string>>;

/** All fields for players, with the values that this one's result has. */
const fieldsOf = ({ id }: PlayersPlaysState, all: readonly CustomExtraDataState[]) =>
  all
    .filter(({ playerId }) => playerId === null)
    .map(
      field =>
        all.find(({ fieldId, playerId }) => fieldId === field.fieldId && playerId === id) ?? field,
    );
