import { useTheme } from '@mui/material';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { contrastColor } from '#/extensions/color';
import { Box } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  id?: string;
  title: string;
  /** The theme's main colour unless given. */
  color?: string | undefined;
  /** What stands at the end of the bar, in the bar's own text colour. */
  action?: ReactNode;
};

/** The coloured bar on top of a sheet, with the way out and the title. */
export function SheetHeader({ id, title, color, action }: Props) {
  const texts = useTexts();
  const close = useClose();
  const { palette } = useTheme();
  const background = color ?? palette.primary.main;
  return (
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        flexShrink: 0,
        gap: 1,
        minHeight: 56,
        px: 0.5,
        bgcolor: background,
        color: contrastColor(background),
      }}
    >
      <IconButton color="inherit" aria-label={texts.text('close')} onClick={() => close()}>
        <Icon name="close" />
      </IconButton>
      <Typography
        id={id}
        variant="title"
        component="h2"
        noWrap
        sx={{
          flex: 1,
          pr: action ? 0 : 1.5,
          color: 'inherit',
          fontWeight: 700,
          // Its end may be a number that counts.
          fontSize: 'min(1.25rem, 6.25vw)',
        }}
      >
        {title}
      </Typography>
      {action}
    </Box>
  );
}
