import {
  type KeyboardEvent,
  type MouseEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useTexts } from '#/app/app';
import { getStringDB } from '#/extensions/date_time';
import { type TimeColumn, timeColumns } from '#/ui/widgets/calendar/time_columns';
import { Box } from '#/ui/widgets/elements/box';

/**
 * Columns of hours and minutes to roll to a time of day. It tells every change at once, so that
 * nothing is lost when the user saves while a column still rolls.
 */
export function TimePickerSpinner({
  initialTime,
  onChanged,
}: {
  initialTime: string;
  onChanged: (time: string) => void;
}) {
  const texts = useTexts();
  const time = useRef(getStringDB(initialTime));
  return (
    <Box
      sx={{
        position: 'relative',
        display: 'flex',
        justifyContent: 'center',
        gap: 1,
        // The row of the chosen time.
        '&::before': {
          content: '""',
          position: 'absolute',
          top: rowHeight,
          height: rowHeight,
          width: 220,
          borderRadius: 2,
          bgcolor: 'action.selected',
        },
      }}
    >
      {timeColumns(texts).map(({ label, values, endless, read, write }) => (
        <Column
          key={label}
          label={label}
          values={values}
          endless={endless}
          initial={read(time.current)}
          onSelected={index => {
            time.current = write(time.current, index);
            onChanged(time.current);
          }}
        />
      ))}
    </Box>
  );
}

type ColumnProps = Pick<TimeColumn, 'label' | 'values' | 'endless'> & {
  initial: number;
  onSelected: (index: number) => void;
};

const rowHeight = 40;

function Column({ label, values, endless, initial, onSelected }: ColumnProps) {
  const count = values.length;
  // An endless column has so many rows on both sides that one push does not reach their end.
  const copiesBefore = endless ? Math.floor(150 / count) : 0;
  const column = useRef<HTMLDivElement>(null);
  const [selected, setSelected] = useState(initial);

  const jump = (index: number) =>
    column.current?.scrollTo({
      top: (copiesBefore * count + index) * rowHeight,
      behavior: 'instant',
    });
  // Newer browsers answer `scrollTo` with a promise, which an effect must not hand back.
  useLayoutEffect(() => void jump(initial), []);

  const row = () => Math.round((column.current?.scrollTop ?? 0) / rowHeight);
  const roll = (rows: number) => column.current?.scrollTo({ top: (row() + rows) * rowHeight });

  const scrolled = () => {
    const index = row() % count;
    if (index === selected) return;
    setSelected(index);
    onSelected(index);
  };
  const tapped = ({ clientY }: MouseEvent) => {
    const top = column.current?.getBoundingClientRect().top ?? 0;
    roll(Math.floor((clientY - top) / rowHeight) - 1);
  };
  const pressed = (event: KeyboardEvent) => {
    const rows = { ArrowUp: 1, ArrowDown: -1 }[event.key];
    if (!rows) return;
    event.preventDefault();
    roll(rows);
  };

  const rows = useMemo(
    () =>
      Array.from({ length: 2 * copiesBefore + 1 }, () => values)
        .flat()
        .map((value, index) => <div key={index}>{value}</div>),
    [copiesBefore, values],
  );
  return (
    <Box
      ref={column}
      role="spinbutton"
      tabIndex={0}
      aria-label={label}
      aria-valuenow={selected}
      aria-valuetext={values[selected]}
      onScroll={scrolled}
      onScrollEnd={() => endless && jump(row() % count)}
      onClick={tapped}
      onKeyDown={pressed}
      sx={columnStyle}
    >
      {/* Its value says it all; nobody wants to hear hundreds of rows. */}
      <div aria-hidden>{rows}</div>
    </Box>
  );
}

const columnStyle = {
  position: 'relative',
  boxSizing: 'border-box',
  width: 64,
  height: 3 * rowHeight,
  py: `${rowHeight}px`,
  overflowY: 'scroll',
  overscrollBehavior: 'contain',
  scrollbarWidth: 'none',
  scrollSnapType: 'y mandatory',
  scrollBehavior: 'smooth',
  cursor: 'pointer',
  userSelect: 'none',
  textAlign: 'center',
  typography: 'big',
  // The rows above and below the chosen one are faint.
  maskImage: 'linear-gradient(#0006 33%, #000 33% 67%, #0006 67%)',
  '& > div > div': { height: rowHeight, lineHeight: `${rowHeight}px`, scrollSnapAlign: 'center' },
  '&:focus-visible': { outline: 'none', color: 'primary.main', textDecoration: 'underline' },
  '@media (prefers-reduced-motion: reduce)': { scrollBehavior: 'auto' },
} as const;
