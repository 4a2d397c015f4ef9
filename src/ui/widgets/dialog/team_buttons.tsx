/*
 * Draws a row of numbered buttons of which one is chosen, announced to screen readers as a radio
 * group. The choice belongs to the caller: a tap just reports the number, and the mark moves once
 * the new `team` comes back.
 */
import { Box, ButtonBase } from '@mui/material';
import { useTexts } from '#/app/app';

/**
 * The teams on offer. For a `team` outside 1 to 8, no button is marked.
 */
const numbers = [1, 2, 3, 4, 5, 6, 7, 8];

/** The team into which the next players come. */
export function TeamButtons({
  team,
  onChanged,
}: {
  team: number;
  onChanged: (team: number) => void;
}) {
  const texts = useTexts();
  // The eight buttons need 8 × 44 = 352 pixels before padding; in a narrower sheet the row scrolls
  // sideways, without a scrollbar.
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
          sx={{ flexShrink: 0, width: 44, height: 48 }}
        >
          <Box
            sx={{
              display: 'grid',
              placeItems: 'center',
              width: 38,
              height: 40,
              borderRadius: 1,
              typography: 'headline5',
              color: number === team ? 'primary.contrastText' : 'text.primary',
              bgcolor: number === team ? 'primary.main' : 'action.selected',
            }}
          >
            {number}
          </Box>
        </ButtonBase>
      ))}
    </Box>
  );
}
