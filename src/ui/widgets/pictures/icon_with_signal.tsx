import type { IconName } from '#/res/res_icons';
import { Badge } from '#/ui/widgets/elements/badge';
import { Box } from '#/ui/widgets/elements/box';
import { Icon } from '#/ui/widgets/pictures/icon';

const dot = <Box component="span" sx={{ p: 0.5, borderRadius: '50%', bgcolor: 'error.main' }} />;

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
  <Badge mark={signal && dot} sx={{ mx: 0.5 }}>
    <Icon name={icon} {...(color && { color })} />
  </Badge>
);
