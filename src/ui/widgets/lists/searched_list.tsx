import { clsx } from 'clsx';
import { type ReactNode, useMemo, useRef } from 'react';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { ToTopLabel } from '#/ui/widgets/frames/to_top_label';
import { Search, type SearchAction } from '#/ui/widgets/lists/search';
import type { SearchBGGController } from '#/ui/widgets/lists/search_controller';
import css from '#/ui/widgets/lists/searched_list.module.css';
import { useSearchText } from '#/ui/widgets/lists/use_search_text';

type Props<Item> = {
  /** Everything that can be found; null until it has been read. */
  items: readonly Item[] | null | undefined;
  /** Finds the matching items, usually `findByName`. */
  find: (items: readonly Item[], text: string) => readonly Item[];
  /** Says in which order the items stand: another order starts at its top. */
  order?: string;
  /** Stands in place of an empty list and says what to do next. Without a text there are no items. */
  nothing: (text: string) => ReactNode;
  /** For a view that reads the text as well, or empties the field. */
  searchController?: SearchBGGController;
  hintText?: string;
  /** Buttons after the field. */
  actions?: readonly SearchAction[];
  /** Stays between the field and the list. */
  filters?: ReactNode;
  /** Says how much was found, for long lists. */
  count?: (found: number) => string;
  /** On a wide screen the rows are as wide as that. */
  wide?: boolean;
  /** Draws what was found, usually in a `<LongList>`. */
  children: (found: readonly Item[]) => ReactNode;
};

/** A list of up to this length shows no count: it can be seen at a glance, and the label would cover a row. */
const FEW = 4;

/** A list below the field in which it is searched. It fills a section or a dialog. */
export function SearchedList<Item>({
  items,
  find,
  order = '',
  nothing,
  hintText,
  actions = [],
  filters,
  count,
  wide = false,
  children,
  ...props
}: Props<Item>) {
  const { searchController, text } = useSearchText(props.searchController);
  const found = useMemo(() => items && find(items, text), [items, find, text]);
  const box = useRef<HTMLDivElement>(null);

  return (
    <div className={css.frame}>
      <div className={clsx(css.search, wide && css.wide, actions.length > 0 && css.withActions)}>
        <Search
          searchController={searchController}
          actions={actions}
          found={found?.length}
          {...(hintText && { hintText })}
        />
      </div>
      {filters}
      <ScrollBox ref={box} loaded={Boolean(found)} arrangement={`${order} ${text}`}>
        {found?.length ? (
          <div className={clsx(css.found, wide && css.wide)}>{children(found)}</div>
        ) : (
          nothing(text.trim())
        )}
      </ScrollBox>
      {count && found && found.length > FEW && (
        <ToTopLabel list={box}>{count(found.length)}</ToTopLabel>
      )}
    </div>
  );
}
