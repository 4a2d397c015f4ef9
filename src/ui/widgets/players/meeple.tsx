type Props = {
  size: number;
  /** That of the text around it unless given. */
  color?: string;
  /** Draws a line around it, so that a pawn's colour is seen on any ground. */
  outlined?: boolean;
  /** The colour's name, where nothing else says it. */
  label?: string;
};

/** The figure that stands for a player on the board. */
export function Meeple({ size, color = 'currentColor', outlined = false, label }: Props) {
  return (
    <svg
      role="img"
      aria-label={label}
      aria-hidden={!label}
      viewBox="0 0 100 100"
      width={size}
      height={size}
      overflow="visible"
      style={{ flexShrink: 0 }}
      fill={color}
      stroke={outlined ? 'var(--soft-text)' : 'none'}
      strokeOpacity={0.6}
      strokeWidth={1.5}
    >
      <path vectorEffect="non-scaling-stroke" d={outline} />
    </svg>
  );
}

/** From the tip of the right arm over the head, the left arm and the two legs back to it. */
const outline = [
  'M100 43C100 29 68 23 66 20C66 20 68 0 50 0C32 0 34 20 34 20',
  'C34 23 0 29 0 43C1 57 18 50 22 54C25 57 7 80 4 94',
  'C4 100 5 100 10 100C18 100 26 100 33.3 100C36 100 38 98 39 96',
  'C43 90 48 80 50 80C52 80 57 90 61 96C62 98 64 100 67 100',
  'C74 100 82 100 90 100C95 100 96 100 96 94C93 80 75 57 78 54',
  'C82 50 100 57 100 43Z',
].join('');
