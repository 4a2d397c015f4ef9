import { clsx } from 'clsx';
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
import css from '#/ui/widgets/calendar/time_picker_spinner.module.css';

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
    <div className={css.spinner}>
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
    </div>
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
    <div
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
      className={clsx('big', css.column)}
    >
      {/* Its value says it all; nobody wants to hear hundreds of rows. */}
      <div aria-hidden>{rows}</div>
    </div>
  );
}
