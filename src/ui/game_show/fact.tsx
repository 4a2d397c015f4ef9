import type { ComponentProps, ReactNode } from 'react';
import css from '#/ui/game_show/fact.module.css';
import { Typography } from '#/ui/widgets/elements/typography';
import { InfoRow } from '#/ui/widgets/inputs/info_row';

type Props = Pick<ComponentProps<typeof InfoRow>, 'icon' | 'openIcon'> & {
  /** A second line in small letters. */
  detail?: string | null | false | undefined;
  /** False for a fact that cannot be changed. */
  onTap?: ComponentProps<typeof InfoRow>['onTap'] | false;
  children: ReactNode;
};

/** One fact about a game. */
export const Fact = ({ detail, onTap, children, ...row }: Props) => (
  <InfoRow {...row} onTap={onTap || undefined}>
    {children}
    {detail && (
      <Typography variant="small" component="div" className={css.detail}>
        {detail}
      </Typography>
    )}
  </InfoRow>
);
