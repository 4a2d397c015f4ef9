import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { Loading } from '#/ui/widgets/frames/loading';
import css from '#/ui/widgets/frames/scroll_box.module.css';

type Props = {
  ref?: RefObject<HTMLDivElement | null>;
  /** Until then it shows that it is at work. */
  loaded?: boolean;
  /** The search text and the sorting. When either changes, the box scrolls to its top. */
  arrangement?: string;
  children: ReactNode;
};

/** The part of a section or a dialog that scrolls. */
export function ScrollBox({ ref, loaded = true, arrangement = '', children }: Props) {
  const ownBox = useRef<HTMLDivElement>(null);
  const box = ref ?? ownBox;
  const shown = useRef(arrangement);
  useEffect(() => {
    // To scroll makes the browser lay out the page at once, and a new one is at its top anyway.
    if (arrangement !== shown.current) box.current?.scrollTo(0, 0);
    shown.current = arrangement;
  }, [box, arrangement]);
  return (
    <div ref={box} className={css.box}>
      {loaded ? children : <Loading />}
    </div>
  );
}
