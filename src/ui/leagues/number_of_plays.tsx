import { Slider } from '@mui/material';
import { memo, useId } from 'react';
import { useTexts } from '#/app/app';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';

type Props = { value: number; onChanged: (value: number) => void };

/** How often a league wants each of its games to be played. */
export const NumberOfPlays = memo(({ value, onChanged }: Props) => {
  const id = useId();
  return (
    <div>
      <Typography id={id} variant="normal" component="div">
        {useTexts().replaceText('count_plays_by_game', '0', value)}
      </Typography>
      <Box sx={{ px: 1.5 }}>
        <Slider
          aria-labelledby={id}
          value={value}
          min={1}
          max={10}
          marks
          onChange={(_, number) => onChanged(number as number)}
        />
      </Box>
    </div>
  );
});
