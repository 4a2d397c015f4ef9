import { useTexts } from '#/app/app';
import { Box } from '#/ui/widgets/elements/box';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = { label: string; count: number; onAdd: () => void; onRemove: () => void };

/** Says how many players without a name take part. */
export function PlayerCounter({ label, count, onAdd, onRemove }: Props) {
  const texts = useTexts();
  return (
    <Box role="group" aria-label={label} sx={{ flex: 1, minWidth: 0, textAlign: 'center' }}>
      <Typography variant="small" component="div" noWrap>
        {label}
      </Typography>
      <Box sx={{ display: 'flex', alignItems: 'center', justifyContent: 'center' }}>
        <IconButton aria-label={texts.text('delete')} disabled={count === 0} onClick={onRemove}>
          <Icon name="remove_circle_outline" />
        </IconButton>
        <Typography variant="big" role="status" sx={{ minWidth: 24 }}>
          {count}
        </Typography>
        <IconButton aria-label={texts.text('add')} onClick={onAdd}>
          <Icon name="add_circle_outline" />
        </IconButton>
      </Box>
    </Box>
  );
}
