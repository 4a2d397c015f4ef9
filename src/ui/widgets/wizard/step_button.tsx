import { Button } from '#/ui/widgets/elements/buttons';

type Props = {
  text: string;
  /** For the most likely choice. */
  filled?: boolean;
  onPressed: () => void;
};

/** An action within a step, as wide as the page. */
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
