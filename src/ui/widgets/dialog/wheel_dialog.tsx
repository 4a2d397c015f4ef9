/*
 * Draws a wheel, spins it on a tap and then shows the winner with fireworks. The result is settled
 * by the tap: `Wheel.spin` gives the number of turns, and the animation only carries the disc
 * there. `Wheel.getSliceAt` names the slice at the top, both on the way and at the end.
 * `isSpinning` and `drawn` are never set back, so a dialog draws once. `Disc` has to lay out the
 * slices just as `Wheel` counts them, or the name would not fit the slice at the top.
 */
import { clsx } from 'clsx';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { wantsLessMotion } from '#/app/less_motion';
import { groundOfText } from '#/extensions/color';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { Fireworks } from '#/ui/widgets/decoration/fireworks';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Wheel } from '#/ui/widgets/dialog/wheel';
import css from '#/ui/widgets/dialog/wheel_dialog.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';

type Slice<Item> = Readonly<{
  item: Item;
  name: string;
  /**
   * `groundOfText` derives the fill of the wedge from it. The confetti has it too, unless
   * `confetti` is given.
   */
  color: string;
  /** Of the confetti, where the slice has no colour of its own. */
  confetti?: string;
  /** Stands at the rim; without it the name runs from there to the middle. */
  picture?: ReactNode;
}>;

type Props<Item> = {
  title: TextKey;
  /** At least one. */
  slices: readonly Slice<Item>[];
  /** The wheel has decided. */
  onDrawn?: (item: Item) => void;
  /** Shows who or what it is. */
  winner: (item: Item) => ReactNode;
  /** A button that closes the dialog with what was drawn. */
  action?: TextKey;
  close?: Close<Item>;
};

/**
 * In milliseconds. It becomes 0 for those who want less motion, who get the result without a spin.
 */
const duration = 5000;
/** Fast at first, then slower and slower. */
const easing = 'cubic-bezier(0.18, 1, 0.04, 1)';
/** Draws one of several by lot, with a wheel that a tap sets spinning. */
export function WheelDialog<Item>({ title, slices, onDrawn, winner, action, close }: Props<Item>) {
  const texts = useTexts();
  const disc = useRef<HTMLDivElement>(null);
  // The position of the slice that is passing the top, for the name below the wheel.
  const [top, setTop] = useState(0);
  const [drawn, setDrawn] = useState<Slice<Item> | null>(null);
  const [isSpinning, setSpinning] = useState(false);
  const stop = useRef(() => {});
  // Closing the dialog cancels a running spin. A cancelled animation never calls `onfinish`, so
  // `onDrawn` hears nothing from a dialog that is gone.
  useEffect(() => () => stop.current(), []);

  const spin = () => {
    if (isSpinning || !disc.current) return;
    setSpinning(true);
    // At least 10 and less than 20 turns. With 12.6 turns and four slices, (12.6 + 0.125) % 1 is
    // 0.725, times 4 is 2.9, so position 2 wins.
    const turns = Wheel.spin(0);
    // Backwards, since the slices lie clockwise: a quarter turn back brings the second of four to
    // the top, as `getSliceAt` has it.
    const turning = disc.current.animate([{ rotate: '0turn' }, { rotate: `${-turns}turn` }], {
      duration: wantsLessMotion() ? 0 : duration,
      easing,
      fill: 'forwards',
    });
    stop.current = () => turning.cancel();
    const follow = () => {
      // The easing belongs to the whole effect, so `progress` already contains it, and `progress *
      // turns` is how far the disc has really turned.
      const { progress } = turning.effect?.getComputedTiming() ?? {};
      // Ends the loop once the animation is finished or cancelled; no further frame is requested.
      if (turning.playState !== 'running' || typeof progress !== 'number') return;
      setTop(Wheel.getSliceAt(progress * turns, slices.length));
      requestAnimationFrame(follow);
    };
    follow();
    turning.onfinish = () => {
      // Taken from `turns` and not from `top`, which is only as recent as the last frame.
      const slice = slices[Wheel.getSliceAt(turns, slices.length)];
      if (!slice) return;
      setDrawn(slice);
      onDrawn?.(slice.item);
    };
  };

  // This name changes with each slice that passes, so it is hidden from screen readers. They hear
  // only the drawn one, from the status element.
  const shown = drawn ?? slices[top];
  return (
    <ScaffoldDialog
      close={close}
      title={texts.text(title)}
      actions={
        drawn && !action
          ? [{ text: 'ok', autoFocus: true }]
          : [
              ...(drawn && action
                ? [{ text: action, autoFocus: true, result: () => drawn.item }]
                : []),
              { text: 'cancel' },
            ]
      }
    >
      <div className={clsx(css.content, drawn && css.drawn)}>
        {drawn ? (
          winner(drawn.item)
        ) : (
          <div className={css.wheel}>
            <div ref={disc} aria-hidden className={css.disc}>
              <Disc slices={slices} />
            </div>
            <ButtonBase
              autoFocus
              aria-label={texts.text('spin_wheel')}
              onClick={spin}
              className={clsx('big', css.go)}
            >
              GO
            </ButtonBase>
          </div>
        )}
        <Typography aria-hidden variant="big" component="p" align="center" className={css.winner}>
          {(isSpinning || drawn) && shown?.name}
        </Typography>
        <span role="status" className="onlySaid">
          {drawn?.name}
        </span>
      </div>
      {drawn && <Fireworks color={drawn.confetti ?? drawn.color} />}
    </ScaffoldDialog>
  );
}

/** Slice by slice clockwise, the first one at the top. */
function Disc<Item>({ slices }: { slices: readonly Slice<Item>[] }) {
  // In radians. The first wedge reaches this far to both sides of the top, which matches the half
  // slice that `getSliceAt` adds.
  const half = Math.PI / slices.length;
  // Where the wedge meets the rim, at radius 50. With four slices both are about 35.4.
  const [x, y] = [50 * Math.sin(half), 50 * Math.cos(half)];
  // From the middle to the rim on the left, clockwise along it to the right, and back; y is
  // negative because it points down in an SVG. With a single slice both ends of the arc would meet
  // and nothing would be drawn, hence the circle below.
  const wedge = `M0 0L${-x} ${-y}A50 50 0 ${Number(half > Math.PI / 2)} 1 ${x} ${-y}Z`;
  const drawn = slices.map(slice => ({ ...slice, ...groundOfText(slice.color) }));
  return (
    <>
      <svg aria-hidden viewBox="-50 -50 100 100">
        {drawn.map(({ backgroundColor }, position) =>
          slices.length === 1 ? (
            <circle key={position} r={50} fill={backgroundColor} />
          ) : (
            <path
              key={position}
              d={wedge}
              fill={backgroundColor}
              stroke="#ffffff"
              strokeWidth={0.4}
              transform={`rotate(${(360 * position) / slices.length})`}
            />
          ),
        )}
      </svg>
      {drawn.map(({ name, color, picture }, position) => (
        <div
          key={position}
          className={css.slice}
          style={{ rotate: `${position / slices.length}turn`, color }}
        >
          {picture}
          <Typography
            variant={picture ? 'small' : 'nano'}
            component="span"
            noWrap
            className={clsx(css.name, picture ? css.belowPicture : css.lengthwise)}
          >
            {name}
          </Typography>
        </div>
      ))}
    </>
  );
}
