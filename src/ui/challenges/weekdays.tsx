import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { weekdayText } from '#/extensions/date_time';
import css from '#/ui/challenges/weekdays.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';

type Props = {
  /** Monday first. */
  chosen: readonly boolean[];
  /** Without it they are only to be read. Monday is 0. */
  onTap?: (day: number) => void;
};

/** The days of the week on which something is to be played. */
export function Weekdays({ chosen, onTap }: Props) {
  const texts = useTexts();
  return (
    <div role="group" aria-label={texts.text('record_plays_days')} className={css.weekdays}>
      {chosen.map((isChosen, day) => (
        <ButtonBase
          key={day}
          disabled={!onTap}
          aria-pressed={isChosen}
          onClick={() => onTap?.(day)}
          className={clsx('small', css.day)}
        >
          {weekdayText(texts, day + 1)}
        </ButtonBase>
      ))}
    </div>
  );
}
