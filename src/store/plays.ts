import { now } from '#/extensions/date_time';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { defineSlice } from '#/store/define_slice';

type PlaysState = Readonly<{
  /** The plays shown. */
  plays: readonly PlayState[];
  /** The plays of the calendar's month, without their players. */
  events: readonly PlayState[];
  /** The day selected in the calendar. */
  date: string;
  /** The one that was tapped there, for a new play: to leaf through the months also selects days. */
  tappedDay: string | null;
  /** The first and last day that the calendar shows. */
  calendarRange: readonly [start: string, end: string] | null;
  /** A new choice is being read. Until it is there, the former plays stay. */
  loading: boolean;
  /** Saved, as are the tags that the list is narrowed to. */
  playRange: PlayRangeState;
  tags: readonly string[];
  /** While it is not empty, the list has the plays of the games with such a name instead. */
  searchedText: string;
}>;

const PlaysState = {
  init: (): PlaysState => ({
    plays: [],
    events: [],
    date: now(),
    tappedDay: null,
    calendarRange: null,
    loading: true,
    playRange: PlayRangeState.init(),
    tags: [],
    searchedText: '',
  }),
};

const slice = defineSlice(PlaysState.init);

export const LoadPlaysAction = slice.set('LoadPlaysAction', 'plays');
export const LoadEventsPlaysAction = slice.set('LoadEventsPlaysAction', 'events');
export const LoadingPlaysAction = slice.set('LoadingPlaysAction', 'loading');
export const LoadPlayRangeAction = slice.set('LoadPlayRangeAction', 'playRange');
export const LoadPlaysCalendarRangeAction = slice.set(
  'LoadPlaysCalendarRangeAction',
  'calendarRange',
);
export const LoadPlaysDateAction = slice.set('LoadPlaysDateAction', 'date');
export const TapPlaysDayAction = slice.set('TapPlaysDayAction', 'tappedDay');
export const SearchPlaysAction = slice.set('SearchPlaysAction', 'searchedText');
export const LoadPlaysTagsFilterAction = slice.set('LoadPlaysTagsFilterAction', 'tags');

export const playsStateReducer = slice.reducer;
