import { Box } from '@mui/material';
import type { ReactNode, RefObject } from 'react';
import { glideToTop } from '#/ui/widgets/glide';
import { Icon } from '#/ui/widgets/icon';
import { LabelTransition } from '#/ui/widgets/label_transition';

type Props = { list: RefObject<HTMLElement | null>; children: ReactNode };

/** Says at the end of a long list how much there is. A tap leads back to its top. */
export const ToTopLabel = ({ list, children }: Props) => (
  <Box sx={{ mr: 'var(--room-beside-button, 0)' }}>
    <LabelTransition onTap={() => list.current && glideToTop(list.current)}>
      <Icon name="arrow_upward" size={18} />
      {children}
    </LabelTransition>
  </Box>
);
