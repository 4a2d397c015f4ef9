/*
 * Draws the points of each player over the plays as lines in an SVG and names the standing below
 * the finger. Everything is scaled to a unit square: plays run from 0 at the left to 1 at the
 * right, points from 0 at the bottom to 1 at the highest score. Pointer events are turned back
 * into that scale and kept as the finger, from which Standing picks the players to show. Grid
 * levels and the finger's line are HTML elements placed over the same scale in percent.
 */
import { clsx } from 'clsx';
import { type CSSProperties, type PointerEvent, useMemo, useState } from 'react';
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { toBeautifulString } from '#/extensions/int';
import { toColor } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { readable } from '#/res/res_theme';
import { Indicator } from '#/ui/widgets/decoration/indicator';
import type { PlayerScoreLineChartProps } from '#/ui/widgets/plays/players_score_line_chart';
import css from '#/ui/widgets/plays/score_lines.module.css';

/** Of more lines, only the one below the finger is named: all of them would cover the chart. */
const namedLines = 8;
/** More marks would hide their line. */
const markedPlays = 30;

/**
 * The index in scores is the play, counted from 0, and all lines are read with the same index.
 */
type Line = Readonly<{ name: string; color: string; scores: readonly number[] }>;
/** A play, and how high above the ground the finger is, from 0 to 1. */
type Finger = Readonly<{ play: number; height: number }>;

/** The chart alone. */
export function ScoreLines({ getLines }: PlayerScoreLineChartProps) {
  const theme = useTheme();
  const texts = useTexts();
  // Each move of the finger renders the chart again. The memo keeps the lines from being reckoned
  // anew for that, as long as getLines stays the same function.
  const lines = useMemo(
    () =>
      getLines().map(({ player, scores }) => ({
        name: PlayerState.getName(texts, player),
        color: readable(theme, toColor(player.color) ?? theme.primary),
        scores,
      })),
    [getLines, texts, theme],
  );
  const [finger, setFinger] = useState<Finger | null>(null);
  // The index of the last play, taken from the first line, so the lines should be equally long.
  // Twelve plays give 11; one play or no line at all gives 0.
  const last = Math.max(0, (lines[0]?.scores.length ?? 0) - 1);
  // At least 1, because heights are divided by it and all scores may still be 0.
  const highest = Math.max(1, ...lines.flatMap(({ scores }) => scores));
  // A highest score of 23 gives steps of 4 and levels at 4, 8, 12, 16 and 20. Below 10 the step is
  // 1, so that levels stay whole numbers.
  const step = Math.max(1, Math.trunc(highest / 5));
  const levels = Array.from({ length: Math.floor(highest / step) }, (_, i) => (i + 1) * step);

  const point = ({ currentTarget, clientX, clientY }: PointerEvent) => {
    const { left, bottom, width, height } = currentTarget.getBoundingClientRect();
    // Snaps to the nearest play: with last at 11, a finger 100 pixels into a chart of 300 gives
    // 3.67 and so index 4, the fifth play. The result is limited to 0 and last below, since
    // rounding and captured pointers could lead outside the scores.
    const play = Math.round(((clientX - left) / width) * last);
    setFinger({
      play: Math.max(0, Math.min(last, play)),
      height: (bottom - clientY) / height,
    });
  };
  // The SVG is hidden from screen readers, which get the final points of each player instead.
  const result = lines.map(({ name, scores }) => `${name}: ${scores.at(-1) ?? 0}`).join(', ');
  return (
    <>
      <div role="img" aria-label={result} className={css.chart}>
        {levels.map(points => (
          <div key={points} className={css.level} style={at(0, points / highest)}>
            <span className={clsx('nano', css.points)}>{toBeautifulString(texts, points)}</span>
          </div>
        ))}
        <svg
          aria-hidden
          viewBox="0 0 1 1"
          preserveAspectRatio="none"
          className={css.lines}
          onPointerMove={point}
          onPointerDown={point}
          onPointerLeave={() => setFinger(null)}
        >
          {lines.map(({ name, color, scores }, index) => {
            // SVG counts y downwards, hence the 1 minus: with last at 4 and a highest score of 20,
            // 5 points after play index 2 become "0.5 0.75". With a single play, last is 0 and x
            // stays 0 instead of becoming NaN.
            const points = scores.map(
              (score, play) => `${last && play / last} ${1 - score / highest}`,
            );
            // The marks are segments without length, of which SVG paints nothing but their round
            // or square line caps.
            return (
              // Two players can have one name.
              <g key={`${index} ${name}`} stroke={color}>
                <path d={`M${points.join('L')}`} />
                {scores.length <= markedPlays && (
                  <path d={points.map(each => `M${each}h0`).join('')} className={css.marks} />
                )}
              </g>
            );
          })}
        </svg>
        {finger && (
          <Standing
            lines={lines}
            finger={finger}
            highest={highest}
            place={last && finger.play / last}
          />
        )}
        <span className={clsx('nano', css.first)}>1</span>
        {last > 0 && <span className={clsx('nano', css.last)}>{last + 1}</span>}
      </div>
      <div className={css.legend}>
        {lines.map(({ name, color }, index) => (
          <Indicator key={`${index} ${name}`} color={color} text={name} />
        ))}
      </div>
    </>
  );
}

type StandingProps = {
  lines: readonly Line[];
  finger: Finger;
  highest: number;
  /** From left to right, from 0 to 1. */
  place: number;
};

/** The points of all players after the play below the finger. */
function Standing({ lines, finger: { play, height }, highest, place }: StandingProps) {
  // The map makes a new array, so the sorting below leaves the order of lines, and with it the
  // legend, untouched.
  const now = lines.map(line => ({ ...line, score: line.scores[play] ?? 0 }));
  // Compares on the scale from 0 to 1, the one in which the finger's height is measured.
  const distance = ({ score }: { score: number }) => Math.abs(score / highest - height);
  // Up to eight players are listed with the best first. From nine on, just the one whose point is
  // nearest to the finger's height remains.
  const shown =
    now.length > namedLines
      ? now.sort((a, b) => distance(a) - distance(b)).slice(0, 1)
      : now.sort((a, b) => b.score - a.score);
  return (
    <>
      <div className={css.play} style={at(place, 0)} />
      <div className={place > 0.5 ? css.standingAtStart : css.standingAtEnd}>
        <span className="nano">{play + 1}</span>
        {shown.map(({ name, color, score }, index) => (
          <Indicator key={index} color={color} text={`${name}: ${score}`} />
        ))}
      </div>
    </>
  );
}

/**
 * Measured from the bottom, so that y grows with the points, unlike in the SVG.
 */
const at = (x: number, y: number): CSSProperties => ({
  left: `${x * 100}%`,
  bottom: `${y * 100}%`,
});
