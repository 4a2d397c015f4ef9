/*
 * Draws the foot of a form: a wide button that can be disabled or busy, and below it a small hint
 * if there is one.
 */
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/wizard/create_bar.module.css';

type Props = {
  text: string;
  enabled: boolean;
  isSaving: boolean;
  /**
   * Without it, or with an empty one, there is no paragraph below the button.
   */
  hint?: string | undefined;
  onPressed: () => void;
};

/** Ends the form. It is always within reach of the thumb. */
export const CreateBar = ({ text, enabled, isSaving, hint, onPressed }: Props) => (
  <footer className={css.bar}>
    <Button
      fullWidth
      variant="contained"
      disabled={!enabled}
      busy={isSaving}
      onClick={onPressed}
      className={css.create}
    >
      {text}
    </Button>
    {hint && (
      <Typography variant="small" component="p" align="center" className={css.hint}>
        {hint}
      </Typography>
    )}
  </footer>
);
