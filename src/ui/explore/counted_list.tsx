import { type ReactNode, useRef } from 'react';
import css from '#/ui/explore/counted_list.module.css';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { ToTopLabel } from '#/ui/widgets/frames/to_top_label';

/** A list with the number of its entries above its end. A tap there leads back to the top. */
export function CountedList({ count, children }: { count: string; children: ReactNode }) {
  const list = useRef<HTMLDivElement>(null);
  return (
    <div className={css.box}>
      <ScrollBox ref={list}>
        <div className={css.list}>{children}</div>
      </ScrollBox>
      <ToTopLabel list={list}>{count}</ToTopLabel>
    </div>
  );
}
