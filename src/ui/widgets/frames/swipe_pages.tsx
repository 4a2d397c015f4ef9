import { type PointerEvent, type ReactNode, useLayoutEffect, useRef } from 'react';
import { wantsLessMotion } from '#/app/less_motion';
import css from '#/ui/widgets/frames/swipe_pages.module.css';

type Props = {
  /** Which page this is. Pages sort by it: it tells from where a new one slides in. */
  id: string;
  /** The previous page, this one and the next. */
  pages: readonly [ReactNode, ReactNode, ReactNode];
  /** The user wants to see the next page (1) or the previous one (-1). */
  onTurn: (step: 1 | -1) => void;
};

/** A page that follows the finger and gives way to its neighbour. */
export function SwipePages({ id, pages, onTurn }: Props) {
  const track = useRef<HTMLDivElement>(null);
  const shownId = useRef(id);
  /** How far the finger has moved the page. */
  const moved = useRef(0);
  const start = useRef<number | null>(null);

  const glideFrom = (distance: number) => {
    const still = wantsLessMotion();
    track.current?.animate([{ transform: `translateX(${distance}px)` }, { transform: 'none' }], {
      duration: still ? 0 : 250,
      easing: 'ease-out',
    });
  };

  useLayoutEffect(() => {
    if (id === shownId.current) return;
    const width = track.current?.offsetWidth ?? 0;
    glideFrom(moved.current + (id > shownId.current ? width : -width));
    shownId.current = id;
  });

  // A second finger would be taken for a long way of the first.
  const pressed = ({ clientX, isPrimary }: PointerEvent) => {
    if (!isPrimary) return;
    start.current = clientX;
    moved.current = 0;
  };

  const dragged = ({ clientX, buttons, isPrimary, pointerId, currentTarget }: PointerEvent) => {
    if (!isPrimary || start.current === null || buttons === 0 || !track.current) return;
    const distance = clientX - start.current;
    // A finger that taps trembles.
    if (moved.current === 0 && Math.abs(distance) < 8) return;
    // Now it is a swipe: what lies below the finger must not take it for a tap.
    currentTarget.setPointerCapture(pointerId);
    moved.current = distance;
    track.current.style.transform = `translateX(${distance}px)`;
  };

  const released = ({ isPrimary }: PointerEvent) => {
    if (!isPrimary) return;
    start.current = null;
    if (moved.current === 0 || !track.current) return;
    track.current.style.transform = '';
    glideFrom(moved.current);
    if (Math.abs(moved.current) > track.current.offsetWidth / 5) onTurn(moved.current < 0 ? 1 : -1);
  };

  return (
    <div
      onPointerDown={pressed}
      onPointerMove={dragged}
      onPointerUp={released}
      onPointerCancel={released}
      className={css.window}
    >
      <div ref={track} className={css.track}>
        {pages[1]}
        <div inert className={css.previous}>
          {pages[0]}
        </div>
        <div inert className={css.next}>
          {pages[2]}
        </div>
      </div>
    </div>
  );
}
