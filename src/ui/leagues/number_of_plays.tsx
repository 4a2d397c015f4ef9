/*
 * Shows a slider from 1 to 10 below a sentence that states the chosen number; the value itself
 * lives with the caller.
 */
import { memo, useId } from 'react';
import { useTexts } from '#/app/app';
import { Slider } from '#/ui/widgets/elements/slider';
import { Typography } from '#/ui/widgets/elements/typography';

type Props = { value: number; onChanged: (value: number) => void };

/** How often a league wants each of its games to be played. */
export const NumberOfPlays = memo(({ value, onChanged }: Props) => {
  // The id names the sentence as the label of the slider for screen readers, and stays unique if
  // the control appears twice.
  const id = useId();
  return (
    <div>
      <Typography id={id} variant="normal" component="div">
        {useTexts().replaceText('count_plays_by_game', '0', value)}
      </Typography>
      <Slider aria-labelledby={id} value={value} min={1} max={10} marks onChanged={onChanged} />
    </div>
  );
});
