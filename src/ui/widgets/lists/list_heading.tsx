import type { ReactNode } from 'react';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/lists/list_heading.module.css';

/** The heading of a part of a list. Controls for the part are placed at its end. */
export const ListHeading = ({ text, children }: { text: string; children?: ReactNode }) => (
  <div className={css.heading}>
    <Typography variant="normal" component="h3">
      {text}
    </Typography>
    {children}
  </div>
);
