/*
 * Shows the first and the last day of a challenge as two buttons and asks for each in a day
 * dialog. Chosen days go to the view model through one callback that is told which end they belong
 * to, and they return through the form. Choosing the first day leads on to the last one if that is
 * still open. The text for the period also serves as a subtitle elsewhere.
 */
import { useApp } from '#/app/app';
import { addDays, daysBetween, getHumanDateStringLang, now, time000 } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { ChallengesNewState } from '#/models/challenges_new_state';
import css from '#/ui/challenges/period_step.module.css';
import type { ChallengesNewModel } from '#/ui/challenges/viewmodels/challenges_new_container_view_model';
import { DayDialog } from '#/ui/widgets/calendar/day_dialog';
import { Stack } from '#/ui/widgets/elements/box';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';

type Period = Pick<ChallengesNewState, 'periodStart' | 'periodEnd'>;

/**
 * An open end shows as an ellipsis, so a period with only one day chosen can still be written out.
 */
const dayText = (texts: BoardGamesLocalizations, day: string | null) =>
  day === null ? '…' : getHumanDateStringLang(texts, day, { useToday: false });

/**
 * Both days have to be missing for the text that nothing is selected. With one of them set, the
 * full sentence is used and the other end gets the ellipsis.
 */
export const getPeriodText = (
  texts: BoardGamesLocalizations,
  { periodStart, periodEnd }: Period,
): string =>
  periodStart === null && periodEnd === null
    ? texts.text('no_selected')
    : texts.replaceSomeText('period_challenge_msg', {
        '%%START%%': dayText(texts, periodStart),
        '%%END%%': dayText(texts, periodEnd),
      });

type Props = Pick<ChallengesNewModel, 'form' | 'onPeriodDay'>;

/** Chooses the first and the last day whose plays count. */
export function PeriodStep({ form: { periodStart, periodEnd }, onPeriodDay }: Props) {
  const { navigator, texts } = useApp();
  const ask = (title: string, initialDay: string) =>
    navigator.push(DayDialog, { title, initialDay });
  // The parameter exists for askFirst: periodStart in this closure still has the value from the
  // last render, so the day just chosen must be handed over.
  const askLast = async (first = periodStart) => {
    // A last day that is already set is proposed again. Otherwise the proposal is 30 days after
    // the first day, or after now if there is none: 1 March leads to 31 March.
    const proposal = periodEnd ?? addDays(first ?? now(), 30);
    const last = await ask(texts.text('last_day'), proposal);
    if (last) onPeriodDay('last', last);
  };
  const askFirst = async () => {
    const first = await ask(texts.text('first_day'), periodStart ?? now());
    if (!first) return;
    onPeriodDay('first', first);
    // A last day that is already set stays as it is, without a second dialog.
    if (periodEnd === null) await askLast(first);
  };
  // The filled button marks the next step: the first day while it is missing, then the last day.
  // The arrow around askLast keeps a click argument from landing in its first parameter. The
  // length includes both ends, hence the added 1: from 1 to 3 March the difference is 2, but 3
  // days count.
  return (
    <Stack spacing={1.5}>
      <div className={css.days}>
        <Day
          label={texts.text('first_day')}
          text={dayText(texts, periodStart)}
          filled={periodStart === null}
          onPressed={askFirst}
        />
        <Day
          label={texts.text('last_day')}
          text={dayText(texts, periodEnd)}
          filled={periodStart !== null && periodEnd === null}
          onPressed={() => askLast()}
        />
      </div>
      {periodStart !== null && periodEnd !== null && (
        <Typography variant="normal" component="p" align="center">
          {texts.replaceText(
            'challenge_diff_days',
            '%%DAYS%%',
            daysBetween(time000(periodStart), time000(periodEnd)) + 1,
          )}
        </Typography>
      )}
    </Stack>
  );
}

type DayProps = { label: string; text: string; filled: boolean; onPressed: () => void };

/**
 * Only the outlined form inherits its colour; the filled one keeps the default of the button so
 * that it stands out.
 */
const Day = ({ label, text, filled, onPressed }: DayProps) => (
  <Button
    variant={filled ? 'contained' : 'outlined'}
    {...(!filled && { color: 'inherit' })}
    onClick={onPressed}
    className={css.day}
  >
    <span className={css.label}>{label}</span>
    {text}
  </Button>
);
