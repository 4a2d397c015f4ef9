/*
 * Turns pointer movements and arrow keys over its content into one of four moves for the caller.
 * Pressing down stores the event in a ref, lifting or leaving compares its position with the new
 * one, and a cancelled pointer empties the ref without telling anything.
 */
import { type KeyboardEvent, type PointerEvent, type ReactNode, useRef } from 'react';
import { isShortcut } from '#/ui/widgets/frames/arrow_keys';
import css from '#/ui/widgets/frames/swipe_detector.module.css';
import { type Move, swipeDirection } from '#/ui/widgets/frames/swipe_direction';

const keys: Readonly<Record<string, Move>> = {
  ArrowUp: 'UP',
  ArrowDown: 'DOWN',
  ArrowLeft: 'LEFT',
  ArrowRight: 'RIGHT',
};

/** Tells in which direction the user swipes over its content, or which arrow key is pressed on it. */
export function SwipeDetector({
  onSwipe,
  children,
}: {
  onSwipe: (move: Move) => void;
  children: ReactNode;
}) {
  const start = useRef<PointerEvent | null>(null);
  const lifted = (end: PointerEvent) => {
    if (!start.current) return;
    const { clientX, clientY } = start.current;
    // Emptied before the move is told: a leave that follows the lift then finds no start, so one
    // gesture tells at most one move.
    start.current = null;
    const move = swipeDirection(end.clientX - clientX, end.clientY - clientY);
    if (move) onSwipe(move);
  };
  const pressed = (event: KeyboardEvent) => {
    const move = keys[event.key];
    if (!move || isShortcut(event)) return;
    // Otherwise the arrow key would scroll the page as well.
    event.preventDefault();
    onSwipe(move);
  };
  return (
    <div
      tabIndex={0}
      onPointerDown={event => {
        start.current = event;
      }}
      onPointerUp={lifted}
      // A mouse may be let go elsewhere.
      onPointerLeave={lifted}
      onPointerCancel={() => {
        start.current = null;
      }}
      onKeyDown={pressed}
      className={css.ground}
    >
      {children}
    </div>
  );
}
