/*
 * Draws a button for each filter, which calls that filter's own `remove`; the caller keeps the
 * filters and passes the new list.
 */
import { useTexts } from '#/app/app';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/lists/active_filters.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * `text` is also the React key, so filters shown together need different texts.
 */
export type ActiveFilter = Readonly<{ text: string; remove: () => void }>;

/** The filters in force, above the list; a tap removes one. */
export function ActiveFilters({ filters }: { filters: readonly ActiveFilter[] }) {
  const texts = useTexts();
  // Without filters not even an empty frame stays in the page.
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
          <span className={css.text}>{text}</span>
          <Icon name="close" size={16} />
        </ButtonBase>
      ))}
    </div>
  );
}
