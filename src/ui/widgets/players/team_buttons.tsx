import { useTexts } from '#/app/app';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { TEAMS } from '#/ui/widgets/players/viewmodels/seats';

const numbers = Array.from({ length: TEAMS }, (_, index) => index + 1);

type Props = { team: number; onChanged: (team: number) => void };

/** The team into which a tap brings a player. */
export function TeamButtons({ team, onChanged }: Props) {
  const texts = useTexts();
  return (
    <Box
      role="radiogroup"
      aria-label={texts.text('use_teams')}
      sx={{ display: 'flex', overflowX: 'auto', scrollbarWidth: 'none', px: 1 }}
    >
      {numbers.map(number => (
        <ButtonBase
          key={number}
          role="radio"
          aria-checked={number === team}
          aria-label={texts.replaceText('team_number', '%%NUMBER%%', number)}
          onClick={() => onChanged(number)}
          // Of those that have no room, a part shows: the row can be pushed.
          sx={{ flexShrink: 0, width: 44, height: 48, justifyContent: 'center' }}
        >
          <TeamNumber number={number} selected={number === team} />
        </ButtonBase>
      ))}
    </Box>
  );
}

/** Looks the same on the buttons and beside the players, so that one explains the other. */
export const TeamNumber = ({ number, selected }: { number: number; selected: boolean }) => (
  <Typography
    role="img"
    aria-label={useTexts().replaceText('team_number', '%%NUMBER%%', number)}
    variant="headline5"
    component="span"
    sx={{
      display: 'grid',
      placeItems: 'center',
      flexShrink: 0,
      width: 38,
      height: 40,
      borderRadius: 1,
      color: selected ? 'primary.contrastText' : 'text.primary',
      bgcolor: selected ? 'primary.main' : 'action.selected',
    }}
  >
    {number}
  </Typography>
);
