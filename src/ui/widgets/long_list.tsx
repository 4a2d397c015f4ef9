import { useVirtualizer } from '@tanstack/react-virtual';
import { memo, type ReactNode, useLayoutEffect, useRef, useState } from 'react';

type Props<Item> = {
  items: readonly Item[];
  /** About how high a row is, in pixels. */
  rowHeight: number;
  /** Rows that keep their key keep their pictures when the list changes. */
  rowKey: (item: Item) => string | number;
  /** Draws one row. */
  children: (item: Item, index: number) => ReactNode;
};

/**
 * The rows of a list that may have thousands of them: only those near the screen are drawn. It can
 * stand anywhere in a page that scrolls.
 */
export function LongList<Item>({ items, rowHeight, rowKey, children }: Props<Item>) {
  const list = useRef<HTMLUListElement>(null);
  const [scrollMargin, setScrollMargin] = useState(0);
  const virtualizer = useVirtualizer({
    count: items.length,
    getScrollElement: () => scrollingAncestor(list.current),
    estimateSize: () => rowHeight,
    getItemKey: index => rowKey(items[index] as Item),
    overscan: 6,
    scrollMargin,
  });

  // What stands above the list may have changed its height.
  useLayoutEffect(() => setScrollMargin(distanceToTop(list.current)));

  return (
    <ul
      ref={list}
      style={{
        position: 'relative',
        height: virtualizer.getTotalSize(),
        margin: 0,
        padding: 0,
        listStyle: 'none',
      }}
    >
      {virtualizer.getVirtualItems().map(({ key, index, start }) => (
        <li
          key={key}
          ref={virtualizer.measureElement}
          data-index={index}
          aria-setsize={items.length}
          aria-posinset={index + 1}
          style={{
            position: 'absolute',
            top: 0,
            width: '100%',
            transform: `translateY(${start - scrollMargin}px)`,
          }}
        >
          <Row item={items[index] as Item} index={index} draw={children} />
        </li>
      ))}
    </ul>
  );
}

type RowProps<Item> = { item: Item; index: number; draw: Props<Item>['children'] };

/** Scrolling moves rows without drawing them again. */
const Row = memo(({ item, index, draw }: RowProps<unknown>) => draw(item, index)) as <Item>(
  props: RowProps<Item>,
) => ReactNode;

function scrollingAncestor(element: HTMLElement | null): HTMLElement | null {
  const parent = element?.parentElement ?? null;
  if (!parent || /auto|scroll/.test(getComputedStyle(parent).overflowY)) return parent;
  return scrollingAncestor(parent);
}

function distanceToTop(list: HTMLElement | null): number {
  const page = scrollingAncestor(list);
  if (!list || !page) return 0;
  const distance = list.getBoundingClientRect().top - page.getBoundingClientRect().top;
  return Math.round(distance + page.scrollTop);
}
