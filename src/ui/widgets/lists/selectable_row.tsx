import { alpha } from '@mui/material';
import type { ReactNode } from 'react';
import { Box } from '#/ui/widgets/elements/box';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { besideKeyboard } from '#/ui/widgets/frames/lying';
import { Icon } from '#/ui/widgets/pictures/icon';
import { twoLines } from '#/ui/widgets/texts/two_lines';

type Props = {
  /** Without it the row is not to be ticked but to be chosen. */
  selected?: boolean;
  leading?: ReactNode;
  title: string;
  subtitle?: string;
  trailing?: ReactNode;
  onTap: () => void;
};

/** One of the things that a dialog offers, large enough for a thumb. */
export const SelectableRow = ({ selected, leading, title, subtitle, trailing, onTap }: Props) => (
  <ListItemButton
    {...(selected === undefined ? {} : { role: 'checkbox', 'aria-checked': selected })}
    onClick={onTap}
    sx={{
      flexGrow: 0,
      gap: 1.5,
      minHeight: 64,
      px: 2,
      py: 0.5,
      [besideKeyboard]: { minHeight: 50, py: '2px' },
      // After a tap the browser takes the row for hovered.
      '&, &:hover': {
        bgcolor: ({ palette }) => (selected ? alpha(palette.primary.main, 0.12) : 'transparent'),
      },
    }}
  >
    {selected !== undefined && <SelectionBox selected={selected} />}
    {leading}
    <Box sx={{ flex: 1, minWidth: 0 }}>
      <Typography
        variant="headline5"
        component="div"
        sx={{
          ...twoLines,
          overflowWrap: 'anywhere',
        }}
      >
        {title}
      </Typography>
      {subtitle && (
        <Typography variant="small" component="div" noWrap>
          {subtitle}
        </Typography>
      )}
    </Box>
    {trailing}
  </ListItemButton>
);

const SelectionBox = ({ selected }: { selected: boolean }) => (
  <Box
    sx={{
      display: 'grid',
      placeItems: 'center',
      flexShrink: 0,
      width: 24,
      height: 24,
      borderRadius: '4px',
      border: 2,
      borderColor: selected ? 'primary.main' : 'grey.500',
      bgcolor: selected ? 'primary.main' : 'transparent',
      color: 'primary.contrastText',
    }}
  >
    {selected && <Icon name="check" size={20} />}
  </Box>
);
