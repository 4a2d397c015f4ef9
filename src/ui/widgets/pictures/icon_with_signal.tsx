import { Badge } from '@mui/material';
import type { IconName } from '#/res/res_icons';
import { Icon } from '#/ui/widgets/pictures/icon';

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
  <Badge variant="dot" color="error" invisible={!signal} sx={{ mx: 0.5 }}>
    <Icon name={icon} {...(color && { color })} />
  </Badge>
);
