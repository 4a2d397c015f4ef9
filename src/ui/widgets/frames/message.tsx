import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import type { IconName } from '#/res/res_icons';
import { ResSvg, type SvgPicture } from '#/res/res_svg';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/frames/message.module.css';
import { IconLudorin } from '#/ui/widgets/pictures/icon_ludorin';

type Props = {
  message: string;
  /** Dice unless given; null for the text alone. */
  picture?: IconName | SvgPicture | null;
  /** A way out for the user, such as a button. */
  children?: ReactNode;
};

/** Fills a place that has nothing to show and says why, and what to do next. */
export const Message = ({ message, picture = ResSvg.dice, children }: Props) => (
  <div className={clsx('fillsPage', css.message)}>
    {picture && <IconLudorin icon={picture} size={typeof picture === 'string' ? 52 : 100} />}
    <Typography variant="normal" component="p" align="center">
      {message}
    </Typography>
    {children}
  </div>
);
