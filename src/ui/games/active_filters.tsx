import { Chip } from '@mui/material';
import { useTexts } from '#/app/app';
import type { ActiveFilter } from '#/ui/games/viewmodels/active_filters';
import { Box } from '#/ui/widgets/elements/box';
import { Icon } from '#/ui/widgets/pictures/icon';

/** What decides which games show; a tap takes it back. */
export function ActiveFilters({ filters }: { filters: readonly ActiveFilter[] }) {
  const texts = useTexts();
  if (filters.length === 0) return null;
  return (
    <Box
      sx={{
        display: 'flex',
        flexShrink: 0,
        gap: 1,
        px: 2,
        overflowX: 'auto',
        scrollbarWidth: 'none',
      }}
    >
      {filters.map(({ text, remove }) => (
        <Chip
          key={text}
          label={text}
          aria-label={texts.withValue('remove_filter', text)}
          onClick={remove}
          onDelete={remove}
          deleteIcon={<span>{<Icon name="close" size={16} />}</span>}
          // The finger has 48 pixels.
          sx={{ my: 1, '&::after': { content: '""', position: 'absolute', inset: '-8px 0' } }}
        />
      ))}
    </Box>
  );
}
