import type { ReactNode } from 'react';
import type { IconName } from '#/res/res_icons';
import { ResSvg, type SvgPicture } from '#/res/res_svg';
import { Box } from '#/ui/widgets/elements/box';
import { Typography } from '#/ui/widgets/elements/typography';
import { IconLudorin } from '#/ui/widgets/pictures/icon_ludorin';

type Props = {
  message: string;
  /** Dice unless given; null for the text alone. */
  picture?: IconName | SvgPicture | null;
  /** What the user can do about it, like a button. */
  children?: ReactNode;
};

/** Fills a place that has nothing to show and says why, and what to do next. */
export const Message = ({ message, picture = ResSvg.dice, children }: Props) => (
  <Box
    sx={{
      display: 'flex',
      flexDirection: 'column',
      alignItems: 'center',
      justifyContent: 'safe center',
      gap: 2,
      minHeight: '100%',
      p: 4,
      color: 'text.secondary',
    }}
  >
    {picture && <IconLudorin icon={picture} size={typeof picture === 'string' ? 52 : 100} />}
    <Typography variant="normal" component="p" align="center" sx={{ m: 0, maxWidth: 320 }}>
      {message}
    </Typography>
    {children}
  </Box>
);
