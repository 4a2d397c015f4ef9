import type { IconName } from '#/res/res_icons';
import { Badge } from '#/ui/widgets/elements/badge';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/pictures/icon_with_signal.module.css';

const dot = <span className={css.dot} />;

/** An icon that a red dot marks when something wants the user's attention. */
export const IconWithSignal = ({
  icon,
  signal,
  color,
}: {
  icon: IconName;
  signal: boolean;
  color?: string;
}) => (
  <Badge mark={signal && dot} className={css.icon}>
    <Icon name={icon} {...(color && { color })} />
  </Badge>
);
