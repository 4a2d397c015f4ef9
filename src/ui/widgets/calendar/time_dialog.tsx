import { useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import css from '#/ui/widgets/calendar/time_dialog.module.css';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { EditDialog } from '#/ui/widgets/inputs/edit_dialog';
import { onlyDigits, readInteger } from '#/ui/widgets/inputs/number_text';
import { ValueField } from '#/ui/widgets/inputs/value_field';
import { proposedLength } from '#/ui/widgets/plays/play_length';

type Props = {
  close: Close<number>;
  date: string;
  length: number | null;
};

/**
 * Asks how many minutes a play took. Right after it, the time since its beginning can be taken over
 * with one tap. Its result is null when the user cancels or leaves the field empty.
 */
export function TimeDialog({ close, date, length }: Props) {
  const texts = useTexts();
  const [minutes, setMinutes] = useState(String(length ?? 0));
  const [proposal] = useState(() => proposedLength(date, length));
  return (
    <EditDialog
      icon="timelapse"
      title={texts.text('time')}
      edited={minutes}
      save={() => close(readInteger(minutes) ?? undefined)}
    >
      {proposal !== null && (
        <div className={css.proposal}>
          <Typography variant="normal">
            {texts.replaceSomeText('duration_play', {
              '%HOURS%': Math.trunc(proposal / 60),
              '%MINS%': proposal % 60,
            })}
          </Typography>
          <Button color="inherit" onClick={() => close(proposal)}>
            {texts.text('yes')}
          </Button>
        </div>
      )}
      <ValueField
        first={proposal === null}
        label={texts.text('time')}
        keyboard="numeric"
        value={minutes}
        onChanged={typed => setMinutes(onlyDigits(typed))}
        end={texts.text('minutes_unit')}
      />
    </EditDialog>
  );
}
