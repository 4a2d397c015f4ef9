import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';

/** A colour to choose; the chosen one has a border. */
export function SquareColor({
  color,
  name,
  selected,
  onSelected,
}: {
  color: string;
  name: string;
  selected: boolean;
  onSelected: () => void;
}) {
  return (
    <ButtonBase
      role="radio"
      aria-checked={selected}
      aria-label={name}
      onClick={onSelected}
      sx={{
        width: 48,
        height: 48,
        borderRadius: '6px',
        border: 2,
        borderColor: selected ? 'text.secondary' : 'transparent',
      }}
    >
      <Box sx={{ width: 34, height: 34, borderRadius: '6px', bgcolor: color }} />
    </ButtonBase>
  );
}
