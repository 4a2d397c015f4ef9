import { clsx } from 'clsx';
import { Button } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/wizard/step_button.module.css';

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
    className={clsx(!filled && css.notFilled)}
  >
    {text}
  </Button>
);
