import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { groundOfText } from '#/extensions/color';
import { grey } from '#/res/hues';
import css from '#/ui/widgets/texts/label.module.css';

/** A short text on a coloured ground. */
export const Label = ({
  color = grey[500],
  quiet = false,
  nano = false,
  padding = 4,
  children,
}: {
  color?: string;
  /** Hardly stands out from the page, light or dark. */
  quiet?: boolean;
  nano?: boolean;
  padding?: number;
  children: ReactNode;
}) => (
  <div
    className={clsx(css.label, nano ? 'nano' : 'small', quiet && css.quiet)}
    style={{ padding, ...(!quiet && groundOfText(color)) }}
  >
    {children}
  </div>
);
