/*
 * Offers fixed periods and two with days of the user's own, and closes with the chosen
 * `PlayRangeState`. A fixed period closes the sheet at once; the others do so if their days are
 * known, and otherwise ask for them with `DayDialog` first. The state `days` collects the answers,
 * while the `range` that came in decides which row is checked. Tags take a separate path: they go
 * straight to `onLoadTagsFilter` and are not part of the result.
 */
import { type ReactNode, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { addDays, getHumanDateStringLang, now, withPeriodDay } from '#/extensions/date_time';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayRange } from '#/models/enumerations';
import type { PlayRangeState } from '#/models/play_range_state';
import { ResData } from '#/res/res_data';
import { DayDialog } from '#/ui/widgets/calendar/day_dialog';
import css from '#/ui/widgets/calendar/play_range_dialog.module.css';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { List } from '#/ui/widgets/elements/list';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { ChoiceRow } from '#/ui/widgets/inputs/choice_list';
import { TagFilter } from '#/ui/widgets/inputs/tag_filter';

type Props = {
  close: Close<PlayRangeState>;
  range: PlayRangeState;
  /** Of the bar; the theme's main colour unless given. */
  color?: string;
  defaultTags?: readonly string[];
  suggestionTags?: readonly string[];
  /** Shows a filter by tags and is called after every change of it, while the sheet stays open. */
  onLoadTagsFilter?: (tags: readonly string[]) => void;
};

/**
 * The rows appear in this order. 'FROM_DAY' and 'FROM_TO_DAY' are left out because their rows need
 * day buttons and may have to ask first.
 */
const fixedPeriods = [
  'ALL',
  'YEAR_1',
  'MONTHS_6',
  'MONTHS_3',
  'MONTHS_1',
  'DAYS_15',
  'WEEK_1',
] as const satisfies readonly PlayRange[];

/** Chooses the period that a list or a statistic covers. Its result is the new `PlayRangeState`. */
export function PlayRangeDialog({
  close,
  range,
  color,
  defaultTags = [],
  suggestionTags = [],
  onLoadTagsFilter,
}: Props) {
  const { navigator, texts } = useApp();
  /** Days that were chosen while the other end of their period is still missing. */
  const [days, setDays] = useState(range);

  const ask = (field: DayField, initialDay: string) =>
    navigator.push(DayDialog, { title: texts.text(dayTexts[field]), initialDay });
  // A caller that has just received a day passes it in `chosen`, as `days` does not change before
  // the next render. The spread keeps the days of the other periods, so choosing 'YEAR_1' does not
  // forget them.
  const choose = (playRange: PlayRange, chosen = days) => close({ ...chosen, playRange });
  const askFromDay = async () => {
    const fromDay = await ask('fromDay', days.fromDay ?? now());
    // A cancelled question gives null, and the sheet stays open as it was.
    if (fromDay) choose('FROM_DAY', { ...days, fromDay });
  };
  // Asks for one end of the period and returns the days with the answer, or null if the user
  // cancels. Callers must go on with the returned value, because the `days` they see is still the
  // old one.
  const askEnd = async (before: PlayRangeState, which: 'first' | 'last') => {
    const { fromToDay1: first, fromToDay2: last } = before;
    // Without a known day, the question for the first day opens a week back and the one for the
    // last day opens today: on 8 March, that is 1 March and 8 March.
    const day = await (which === 'first'
      ? ask('fromToDay1', first ?? addDays(now(), -7))
      : ask('fromToDay2', last ?? now()));
    if (!day) return null;
    const [fromToDay1, fromToDay2] = withPeriodDay([first, last], which, day);
    const after = { ...before, fromToDay1, fromToDay2 };
    // Stored before the other end is asked for, so a day already given stays on its button if the
    // user cancels the second question.
    setDays(after);
    return after;
  };
  const askBoth = async () => {
    const begun = await askEnd(days, 'first');
    // Builds on `begun` and not on `days`, which would lose the first answer. If the first
    // question was cancelled, the second is not asked.
    const whole = begun && (await askEnd(begun, 'last'));
    if (whole) choose('FROM_TO_DAY', whole);
  };
  // Asks for the last day alone if the first is known. After a cancel `ended` is null, so
  // `ended?.fromToDay1` is undefined and not null: no second question follows, and nothing is
  // chosen.
  const changeLast = async () => {
    const ended = await askEnd(days, 'last');
    const whole = ended?.fromToDay1 === null ? await askEnd(ended, 'first') : ended;
    if (whole) choose('FROM_TO_DAY', whole);
  };

  const row = (playRange: PlayRange, title: string, select: () => void, dayButtons?: ReactNode) => (
    <Row
      key={playRange}
      title={title}
      checked={range.playRange === playRange}
      onSelected={select}
      dayButtons={dayButtons}
    />
  );
  // A tap on a row uses the days it already has, while its day buttons ask again, so that a known
  // day can be changed.
  return (
    <SideSheet title={texts.text(onLoadTagsFilter ? 'filter' : 'range')} color={color}>
      <ScrollBox>
        {onLoadTagsFilter && (
          <div className={css.tags}>
            <TagFilter tags={defaultTags} knownTags={suggestionTags} onChanged={onLoadTagsFilter} />
          </div>
        )}
        <List>
          {fixedPeriods.map(playRange =>
            row(playRange, ResData.getPlayRangeLabel(texts, { ...days, playRange }), () =>
              choose(playRange),
            ),
          )}
          {row(
            'FROM_DAY',
            texts.text('from'),
            () => (days.fromDay ? choose('FROM_DAY') : askFromDay()),
            <DayButton field="fromDay" days={days} onPressed={askFromDay} />,
          )}
          {row(
            'FROM_TO_DAY',
            texts.text('from_to'),
            () => (days.fromToDay1 && days.fromToDay2 ? choose('FROM_TO_DAY') : askBoth()),
            <>
              <DayButton field="fromToDay1" days={days} onPressed={askBoth} />
              <DayButton field="fromToDay2" days={days} onPressed={changeLast} />
            </>,
          )}
        </List>
      </ScrollBox>
    </SideSheet>
  );
}

type DayField = 'fromDay' | 'fromToDay1' | 'fromToDay2';

/**
 * Each text serves twice: as the title of the question and as the label of the button while its
 * day is missing.
 */
const dayTexts = {
  fromDay: 'add_date_msg',
  fromToDay1: 'first_day',
  fromToDay2: 'last_day',
} as const satisfies Record<DayField, TextKey>;

type RowProps = {
  title: string;
  checked: boolean;
  onSelected: () => void;
  /** The days that belong to the period, below its title. */
  dayButtons?: ReactNode;
};

const Row = ({ title, checked, onSelected, dayButtons }: RowProps) => (
  <li>
    <ChoiceRow text={title} isSelected={checked} onSelected={onSelected} />
    {dayButtons && <div className={css.days}>{dayButtons}</div>}
  </li>
);

type DayButtonProps = { field: DayField; days: PlayRangeState; onPressed: () => void };

function DayButton({ field, days, onPressed }: DayButtonProps) {
  const texts = useTexts();
  const day = days[field];
  const text = day ? getHumanDateStringLang(texts, day) : texts.text(dayTexts[field]);
  return <ActionButtonDialog small text={text} onPressed={onPressed} />;
}
