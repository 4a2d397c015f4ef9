import { useVirtualizer } from '@tanstack/react-virtual';
import {
  memo,
  type ReactNode,
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useToday } from '#/app/app';
import { useWasDrawn } from '#/app/use_was_drawn';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import css from '#/ui/widgets/lists/long_list.module.css';

type Props<Item> = {
  items: readonly Item[];
  /** The approximate height of a row in pixels. If it is exact, long lists scroll with less work. */
  rowHeight: number | ((item: Item) => number);
  /** With several columns, each item stands in the one that is the shortest so far. */
  columns?: number;
  /** Pixels between rows and between columns. */
  gap?: number;
  /** Rows that keep their key keep their pictures when the list changes. */
  rowKey: (item: Item) => string | number;
  /** The key of a row that is brought into sight as soon as it is there. */
  reveal?: string | number | null;
  /** Draws one row. */
  children: (item: Item, index: number) => ReactNode;
};

/**
 * The rows of a list that may have thousands of them: only those near the screen are drawn. It can
 * stand anywhere in a page that scrolls; where nothing does, it scrolls by itself.
 */
export function LongList<Item>({
  items,
  rowHeight,
  columns = 1,
  gap = 0,
  rowKey,
  reveal = null,
  children,
}: Props<Item>) {
  const list = useRef<HTMLUListElement>(null);
  /** Found once: to look for it makes the browser work out the styles of the whole page. */
  const page = useRef<HTMLElement>(null);
  const [scrollMargin, setScrollMargin] = useState(0);
  const [scrollsItself, setScrollsItself] = useState(false);
  // As long as it is the same function, the places of all rows stay known.
  const getItemKey = useCallback((index: number) => rowKey(items[index] as Item), [items, rowKey]);
  // Rows in sight are drawn first.
  const overscan = useWasDrawn() ? 6 : 0;
  const virtualizer = useVirtualizer({
    count: items.length,
    getScrollElement: () => {
      page.current ??= scrollingAncestor(list.current);
      return page.current;
    },
    estimateSize: index =>
      typeof rowHeight === 'number' ? rowHeight : rowHeight(items[index] as Item),
    lanes: columns,
    gap,
    getItemKey,
    overscan,
    scrollMargin,
  });

  // Content above the list may have changed its height. Measuring at every step of a scroll would take longer
  // than drawing the rows.
  const { isScrolling } = virtualizer;
  useLayoutEffect(() => {
    if (page.current) setScrollMargin(distanceToTop(list.current, page.current));
    else setScrollsItself(true);
  }, [items, isScrolling]);

  // Columns are remembered by place in the list: other items would leave holes in them.
  const placed = useRef(items);
  useLayoutEffect(() => {
    if (columns > 1 && items !== placed.current) {
      virtualizer.measure();
      // This forgets all heights, and rows that stay in the page are measured only when their size changes.
      for (const row of list.current?.querySelectorAll('li') ?? []) virtualizer.measureElement(row);
    }
    placed.current = items;
  }, [items, columns, virtualizer]);

  const revealed = useRef<typeof reveal>(null);
  useEffect(() => {
    if (reveal === revealed.current) return;
    const index = items.findIndex(item => rowKey(item) === reveal);
    if (index < 0) return;
    revealed.current = reveal;
    virtualizer.scrollToIndex(index, { align: 'center' });
  }, [items, reveal, rowKey, virtualizer]);

  const rows = (
    <ul ref={list} className={css.list} style={{ height: virtualizer.getTotalSize() }}>
      {virtualizer.getVirtualItems().map(({ key, index, start, lane }) => (
        <li
          key={key}
          ref={virtualizer.measureElement}
          data-index={index}
          aria-setsize={items.length}
          aria-posinset={index + 1}
          style={{
            left: `calc((100% + ${gap}px) * ${lane / columns})`,
            width: `calc((100% + ${gap}px) / ${columns} - ${gap}px)`,
            transform: `translateY(${start - scrollMargin}px)`,
          }}
        >
          <Row item={items[index] as Item} index={index} draw={children} />
        </li>
      ))}
    </ul>
  );
  return scrollsItself ? <ScrollBox>{rows}</ScrollBox> : rows;
}

type RowProps<Item> = { item: Item; index: number; draw: Props<Item>['children'] };

/** Scrolling moves rows without drawing them again. A new day does, as they may show "Today". */
const Row = memo(({ item, index, draw }: RowProps<unknown>) => {
  useToday();
  return draw(item, index);
}) as <Item>(props: RowProps<Item>) => ReactNode;

function scrollingAncestor(element: HTMLElement | null): HTMLElement | null {
  const parent = element?.parentElement ?? null;
  if (!parent || /auto|scroll/.test(getComputedStyle(parent).overflowY)) return parent;
  return scrollingAncestor(parent);
}

function distanceToTop(list: HTMLElement | null, page: HTMLElement): number {
  if (!list) return 0;
  const distance = list.getBoundingClientRect().top - page.getBoundingClientRect().top;
  return Math.round(distance + page.scrollTop);
}
