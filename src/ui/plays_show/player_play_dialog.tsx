import { useEffect, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useViewModel } from '#/app/use_view_model';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { openPlayer } from '#/ui/player_show/open_player';
import css from '#/ui/plays_show/player_play_dialog.module.css';
import { ResultFields, readNumber, toForm } from '#/ui/plays_show/result_fields';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { Stack } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { CustomFieldRow } from '#/ui/widgets/inputs/custom_field_row';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';
import { NumberField } from '#/ui/widgets/plays/result_controls';
import type { ResultChanges } from '#/ui/widgets/plays/viewmodels/change_result';

type Props = {
  close: Close<ResultChanges>;
  result: PlayersPlaysState;
};

/**
 * All that can be said of how a player did. Its result is what is to be changed, or null when the
 * user cancels; values of the user's own fields are stored at once.
 */
export function PlayerPlayDialog({ close, result }: Props) {
  const app = useApp();
  const { texts } = app;
  const { play } = useViewModel(PlayShowContainerViewModel);
  // The player may have been deleted or renamed on the page that opens from here.
  const stored = play?.players.find(({ id }) => id === result.id);
  const isGone = !stored;
  const { player } = stored ?? result;
  useEffect(() => {
    if (isGone) close();
  }, [isGone, close]);
  const [form, setForm] = useState(() => toForm(result));
  const [seatOrder, setSeatOrder] = useState(String(result.seatOrder ?? ''));
  const save = () =>
    close({
      ...form,
      score: readNumber(form.score, result.score),
      seatOrder: readNumber(seatOrder, result.seatOrder),
      color: form.color || null,
    });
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
      edited={[form, seatOrder]}
      save={save}
    >
      <Stack spacing={2}>
        <ResultFields form={form} onChanged={setForm} />
        <NumberField label={texts.text('position')} value={seatOrder} onChanged={setSeatOrder} />
      </Stack>
      <OwnFieldsOfPlayer result={result} />
    </EditDialog>
  );
}

function OwnFieldsOfPlayer({ result }: { result: PlayersPlaysState }) {
  const texts = useTexts();
  const { extraDataForPlayer, onSaveExtraDataForPlayer } = useViewModel(PlayShowContainerViewModel);
  const fields = extraDataForPlayer.filter(({ playerId }) => playerId === null);
  if (fields.length === 0) return null;
  return (
    <>
      <Typography variant="dashboardTitle" component="h3" className={css.title}>
        {texts.text('custom_fields')}
      </Typography>
      {fields.map(field => (
        <CustomFieldRow
          key={field.fieldId}
          data={
            extraDataForPlayer.find(
              ({ fieldId, playerId }) => fieldId === field.fieldId && playerId === result.id,
            ) ?? field
          }
          onChanged={(data, value) => onSaveExtraDataForPlayer(data, result, value)}
        />
      ))}
    </>
  );
}
