/*
 * Draws one radio button for each of the TEAMS team numbers and reports a tapped number through
 * onChanged. The choice belongs to the parent: `team` only decides which button is checked, so the
 * mark moves when the parent passes a new value.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/players/team_buttons.module.css';
import { TEAMS } from '#/ui/widgets/players/viewmodels/seats';

/**
 * Teams are counted from 1, so index 0 gives 1 and, with TEAMS at 8, index 7 gives 8.
 */
const numbers = Array.from({ length: TEAMS }, (_, index) => index + 1);

/**
 * A `team` outside 1 to TEAMS leaves every button unchecked.
 */
type Props = { team: number; onChanged: (team: number) => void };

/** The team into which a tap brings a player. */
export function TeamButtons({ team, onChanged }: Props) {
  const texts = useTexts();
  return (
    <div role="radiogroup" aria-label={texts.text('use_teams')} className={css.teams}>
      {numbers.map(number => (
        <ButtonBase
          key={number}
          role="radio"
          aria-checked={number === team}
          aria-label={texts.replaceText('team_number', '%%NUMBER%%', number)}
          onClick={() => onChanged(number)}
        >
          <TeamNumber number={number} selected={number === team} />
        </ButtonBase>
      ))}
    </div>
  );
}

/** Looks the same on the buttons and beside the players, so that one explains the other. */
export const TeamNumber = ({ number, selected }: { number: number; selected: boolean }) => (
  <Typography
    role="img"
    aria-label={useTexts().replaceText('team_number', '%%NUMBER%%', number)}
    variant="headline5"
    component="span"
    className={clsx(css.number, selected && css.selected)}
  >
    {number}
  </Typography>
);
