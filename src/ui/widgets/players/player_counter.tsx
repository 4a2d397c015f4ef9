/*
 * Shows a labelled count between a button that takes one away and one that adds one. It holds no
 * state: the count comes from the parent, and a press only calls back, so the number changes when
 * the parent renders again. At zero the remove button can still be pressed, but the press calls
 * nothing, so onRemove runs only while the count is above zero.
 */
import { useTexts } from '#/app/app';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/players/player_counter.module.css';

type Props = { label: string; count: number; onAdd: () => void; onRemove: () => void };

/** Says how many players without a name take part. */
export function PlayerCounter({ label, count, onAdd, onRemove }: Props) {
  const texts = useTexts();
  return (
    <div role="group" aria-label={label} className={css.counter}>
      <Typography variant="small" component="div" noWrap>
        {label}
      </Typography>
      <div className={css.buttons}>
        <IconButton
          aria-label={texts.text('one_fewer')}
          // A disabled button would lose the focus with the last player.
          aria-disabled={count === 0}
          onClick={() => count > 0 && onRemove()}
        >
          <Icon name="remove_circle_outline" />
        </IconButton>
        <Typography variant="big" role="status" className={css.count}>
          {count}
        </Typography>
        <IconButton aria-label={texts.text('one_more')} onClick={onAdd}>
          <Icon name="add_circle_outline" />
        </IconButton>
      </div>
    </div>
  );
}
