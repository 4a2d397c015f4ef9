import { Button } from '#/ui/widgets/elements/buttons';

type Props = {
  text: string;
  /** What most users want at this point. */
  filled?: boolean;
  onPressed: () => void;
};

/** What can be done in a step, as wide as the thumb likes it. */
export const StepButton = ({ text, filled = false, onPressed }: Props) => (
  <Button
    fullWidth
    variant={filled ? 'contained' : 'outlined'}
    {...(!filled && { color: 'inherit' })}
    onClick={onPressed}
  >
    {text}
  </Button>
);
