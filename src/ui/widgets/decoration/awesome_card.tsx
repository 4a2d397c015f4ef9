/*
 * Shows one of two sides and swaps them on a swipe. The Web Animations API turns the element while
 * a timer changes the React state half-way, so the two must keep the same timing.
 */
import { clsx } from 'clsx';
import { type ReactNode, useRef, useState } from 'react';
import { wantsLessMotion } from '#/app/less_motion';
import { useTheme } from '#/app/theme';
import { manipulateColor } from '#/extensions/color';
import css from '#/ui/widgets/decoration/awesome_card.module.css';
import { SwipeDetector } from '#/ui/widgets/frames/swipe_detector';
import type { Move } from '#/ui/widgets/frames/swipe_direction';

const turnTime = 300;

/**
 * With UP the card turns from 0 to 90 degrees, jumps to -90 and turns on to 0. The opposite sign
 * makes the opposite swipe turn the other way.
 */
const turns: Readonly<Record<Move, readonly [axis: 'X' | 'Y', degrees: number]>> = {
  UP: ['X', 90],
  DOWN: ['X', -90],
  LEFT: ['Y', -90],
  RIGHT: ['Y', 90],
};

/** A playing card that a swipe in any direction turns over. */
export function AwesomeCard({ front, back }: { front: ReactNode; back: ReactNode }) {
  const { dark, surface } = useTheme();
  const card = useRef<HTMLDivElement>(null);
  const [turned, setTurned] = useState(false);

  const turn = (move: Move) => {
    // Flips the latest state rather than the one of this render, so two swipes in quick succession
    // still count as two.
    const showOther = () => setTurned(current => !current);
    if (wantsLessMotion()) return showOther();
    const [axis, degrees] = turns[move];
    const at = (angle: number) => `perspective(1600px) rotate${axis}(${angle}deg)`;
    card.current?.animate(
      [
        { transform: at(0) },
        // Half-way round only the edge is seen, so nobody notices that the other side takes over.
        { transform: at(degrees), offset: 0.5 },
        { transform: at(-degrees), offset: 0.5 },
        { transform: at(0) },
      ],
      turnTime,
    );
    // 150 of 300 ms, which matches the offset of 0.5 in the frames above.
    setTimeout(showOther, turnTime / 2);
  };

  return (
    <SwipeDetector onSwipe={turn}>
      <div
        ref={card}
        className={clsx(css.card, turned && css.turned)}
        style={{ backgroundColor: manipulateColor(surface, dark ? 2 : 0.9) }}
      >
        <div>{turned ? back : front}</div>
      </div>
    </SwipeDetector>
  );
}
