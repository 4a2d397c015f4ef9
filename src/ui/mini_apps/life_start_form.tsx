/*
 * Asks for the starting points and whether a second counter is used, then hands all of it over in
 * one piece. The form keeps a draft of its own; nothing leaves it before the button calls
 * `onDone`. `Life` edits one number of the draft, by slider or dialog, and reports it through
 * `onChanged`.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import type { TextKey } from '#/localizations/boardgame_localizations';
import css from '#/ui/mini_apps/life_start_form.module.css';
import type { LifeStart } from '#/ui/mini_apps/viewmodels/life_points_view_model';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Slider } from '#/ui/widgets/elements/slider';
import { Typography } from '#/ui/widgets/elements/typography';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { EditNumberDialog } from '#/ui/widgets/inputs/edit_number_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * `showLifeSecondary` only sets how the checkbox starts out. What was chosen in the end is in
 * `start`.
 */
type Props = { showLifeSecondary: boolean; onDone: (start: LifeStart) => void };

/** With how many points everybody starts. */
export function LifeStartForm({ showLifeSecondary, onDone }: Props) {
  const { texts } = useApp();
  // Begins at 50 each time the form is opened, whatever the players have at that moment.
  // `secondary` keeps its number when the checkbox is cleared, so it returns if checked again, and
  // it is part of `onDone` in either case.
  const [start, setStart] = useState<LifeStart>({ showLifeSecondary, main: 50, secondary: 50 });
  // Merges into the draft, so changing `main` leaves the checkbox and `secondary` alone.
  const change = (changes: Partial<LifeStart>) => setStart({ ...start, ...changes });
  return (
    <>
      <div className={css.page}>
        <div className={css.form}>
          <Typography variant="normal">{texts.text('life_points_configure_msg')}</Typography>
          <CheckboxLabel
            label={texts.text('use_second_life_dial')}
            value={start.showLifeSecondary}
            onChanged={value => change({ showLifeSecondary: value })}
          />
          <Typography variant="dashboardTitle" component="h2">
            {texts.text('default_life_msg')}
          </Typography>
          <Life text="main_life" value={start.main} onChanged={main => change({ main })} />
          {start.showLifeSecondary && (
            <Life
              text="secondary_life"
              value={start.secondary}
              onChanged={secondary => change({ secondary })}
            />
          )}
        </div>
      </div>
      <div className={css.done}>
        <Button variant="contained" size="large" onClick={() => onDone(start)}>
          {texts.text('continue')}
        </Button>
      </div>
    </>
  );
}

/**
 * `text` is a key, not a finished text; the same translation labels the row, the slider, the edit
 * button and the dialog.
 */
type LifeProps = { text: TextKey; value: number; onChanged: (value: number) => void };

/** The usual numbers are slid to, all others typed. */
function Life({ text, value, onChanged }: LifeProps) {
  const { navigator, texts } = useApp();
  const label = texts.text(text);
  const edit = async () => {
    const number = await navigator.push(EditNumberDialog, { label, value });
    // Compared with null and not by truthiness, because 0 is a number one may enter and only null
    // stands for a cancelled dialog.
    if (number !== null) onChanged(number);
  };
  // The slider ends at 100, so its position is capped while the number is not: 250 reads 250 with
  // the knob at 100. Moving the knob then replaces the 250 with a value from the slider's range.
  return (
    <div>
      <div className={css.life}>
        <Typography variant="normal">{label}</Typography>
        <Typography variant="extrabig">{value}</Typography>
        <IconButton color="inherit" aria-label={texts.withValue('edit', label)} onClick={edit}>
          <Icon name="edit" />
        </IconButton>
      </div>
      <Slider aria-label={label} value={Math.min(100, value)} max={100} onChanged={onChanged} />
    </div>
  );
}
