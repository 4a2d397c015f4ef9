import type { ReactNode, RefObject } from 'react';
import { glideToTop } from '#/ui/widgets/frames/glide_to_top';
import { LabelTransition } from '#/ui/widgets/frames/label_transition';
import css from '#/ui/widgets/frames/to_top_label.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = { list: RefObject<HTMLElement | null>; children: ReactNode };

/** Says at the end of a long list how much there is. A tap leads back to its top. */
export const ToTopLabel = ({ list, children }: Props) => (
  <div className={css.toTop}>
    <LabelTransition onTap={() => list.current && glideToTop(list.current)}>
      <Icon name="arrow_upward" size={18} />
      {children}
    </LabelTransition>
  </div>
);
