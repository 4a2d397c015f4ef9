import type { ReactNode } from 'react';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/lists/list_heading.module.css';

/** Says what follows in a list that has several parts. What changes the part stands at its end. */
export const ListHeading = ({ text, children }: { text: string; children?: ReactNode }) => (
  <div className={css.heading}>
    <Typography variant="normal" component="h3">
      {text}
    </Typography>
    {children}
  </div>
);
