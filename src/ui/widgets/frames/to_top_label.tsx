import type { ReactNode, RefObject } from 'react';
import { Box } from '#/ui/widgets/elements/box';
import { glideToTop } from '#/ui/widgets/frames/glide';
import { LabelTransition } from '#/ui/widgets/frames/label_transition';
import { Icon } from '#/ui/widgets/pictures/icon';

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
