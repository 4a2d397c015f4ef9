/*
 * Lays out one message with a button to act on it and a cross to close it. It keeps no state, so
 * making the bar disappear is up to the caller's `onClose`.
 */
import { useTexts } from '#/app/app';
import css from '#/ui/dashboard/prompt_bar.module.css';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * `action` is the text on the button, `onAction` what happens on its tap.
 */
type Props = {
  message: string;
  action: string;
  onAction: () => void;
  onClose: () => void;
};

/** Something to say that can wait, below the page. */
export const PromptBar = ({ message, action, onAction, onClose }: Props) => (
  <div className={css.prompt}>
    <Typography variant="small">{message}</Typography>
    <Button onClick={onAction}>{action}</Button>
    <IconButton aria-label={useTexts().text('close')} onClick={onClose}>
      <Icon name="close" />
    </IconButton>
  </div>
);
