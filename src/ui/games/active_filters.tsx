/*
 * Draws one button for each active filter, showing its text and a cross; a tap calls the remove
 * function that came with it.
 */
import { useTexts } from '#/app/app';
import css from '#/ui/games/active_filters.module.css';
import type { ActiveFilter } from '#/ui/games/viewmodels/active_filters';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The filters in force; a tap removes one. */
export function ActiveFilters({ filters }: { filters: readonly ActiveFilter[] }) {
  const texts = useTexts();
  // Without filters not even the empty container is drawn, so it takes up no room.
  if (filters.length === 0) return null;
  return (
    <div className={css.filters}>
      {filters.map(({ text, remove }) => (
        <ButtonBase
          key={text}
          aria-label={texts.withValue('remove_filter', text)}
          onClick={remove}
          className={css.filter}
        >
          {text}
          <Icon name="close" size={16} />
        </ButtonBase>
      ))}
    </div>
  );
}
