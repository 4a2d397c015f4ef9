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
import { indexOfTyped, type TimeColumn, timeColumns } from '#/ui/widgets/calendar/time_columns';
import css from '#/ui/widgets/calendar/time_picker_spinner.module.css';
import { isShortcut } from '#/ui/widgets/frames/arrow_keys';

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

/** Milliseconds after which a digit begins a new number. */
const typingPause = 1500;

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

  const scrolled = () => {
    const index = row() % count;
    if (index === selected) return;
    setSelected(index);
    onSelected(index);
  };
  const tapped = ({ clientY }: MouseEvent) => {
    const top = column.current?.getBoundingClientRect().top ?? 0;
    const rows = Math.floor((clientY - top) / rowHeight) - 1;
    column.current?.scrollTo({ top: (row() + rows) * rowHeight });
  };
  const typed = useRef({ text: '', at: 0 });
  const pressed = (event: KeyboardEvent) => {
    const { key, timeStamp } = event;
    if (isShortcut(event)) return;
    const now = row() % count;
    const several = Math.ceil(count / 4);
    const target = {
      ArrowUp: now + 1,
      ArrowDown: now - 1,
      PageUp: now + several,
      PageDown: now - several,
      Home: 0,
      End: count - 1,
    }[key];
    if (target === undefined && key.length > 1) return;
    // The browser would scroll the endless column to a random place.
    event.preventDefault();
    if (target !== undefined) jump(target);
    else {
      const isFurther = timeStamp - typed.current.at < typingPause;
      const text = isFurther ? typed.current.text + key : key;
      const found = [text, key].find(each => indexOfTyped(values, each) >= 0);
      typed.current = { text: found ?? '', at: timeStamp };
      if (found) jump(indexOfTyped(values, found));
    }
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
      aria-valuemin={0}
      aria-valuemax={count - 1}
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
