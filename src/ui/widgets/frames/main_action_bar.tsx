import { clsx } from 'clsx';
import type { IconName } from '#/res/res_icons';
import { Button } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/frames/main_action_bar.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

export type MainAction = Readonly<{
  label: string;
  icon: IconName;
  /** The action has been done. It can be repeated, and no longer stands out. */
  isDone?: boolean;
  onPressed: () => void;
}>;

/** Stands below what scrolls and leaves the corner to the round button. */
export const MainActionBar = ({ action }: { action: MainAction }) => (
  <footer className={clsx(css.bar, 'hiddenWhileTyping')}>
    <Button
      fullWidth
      variant={action.isDone ? 'text' : 'contained'}
      startIcon={<Icon name={action.icon} />}
      onClick={action.onPressed}
      className={clsx(css.button, action.isDone && css.done)}
    >
      {action.label}
    </Button>
  </footer>
);
