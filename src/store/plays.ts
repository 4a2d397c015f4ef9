import { createAction } from '@reduxjs/toolkit';
import { now } from '#/extensions/date_time';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { sliceReducer } from '#/store/slice_reducer';

export type PlaysState = Readonly<{
  /** The plays shown. */
  plays: readonly PlayState[];
  /** The plays of the calendar's month, without their players. */
  events: readonly PlayState[];
  /** The day selected in the calendar. */
  date: string;
  /** The first and last day that the calendar shows. */
  calendarRange: readonly [start: string, end: string] | null;
  loading: boolean;
  /** Saved, as are the tags that the list is narrowed to. */
  playRange: PlayRangeState;
  tags: readonly string[];
  /** While it is not empty, the list has the plays of the games with such a name instead. */
  searchedText: string;
}>;

export const PlaysState = {
  init: (): PlaysState => ({
    plays: [],
    events: [],
    date: now(),
    calendarRange: null,
    loading: false,
    playRange: PlayRangeState.init(),
    tags: [],
    searchedText: '',
  }),
};

export const LoadPlaysAction = createAction<readonly PlayState[]>('LoadPlaysAction');
export const LoadEventsPlaysAction = createAction<readonly PlayState[]>('LoadEventsPlaysAction');
export const LoadingPlaysAction = createAction<boolean>('LoadingPlaysAction');
export const LoadPlayRangeAction = createAction<PlayRangeState>('LoadPlayRangeAction');
export const LoadPlaysCalendarRangeAction = createAction<readonly [start: string, end: string]>(
  'LoadPlaysCalendarRangeAction',
);
export const LoadPlaysDateAction = createAction<string>('LoadPlaysDateAction');
export const SearchPlaysAction = createAction<string>('SearchPlaysAction');
export const LoadPlaysTagsFilterAction = createAction<readonly string[]>(
  'LoadPlaysTagsFilterAction',
);

export const playsStateReducer = sliceReducer(PlaysState.init, slice =>
  slice
    .set(LoadPlaysAction, 'plays')
    .set(LoadEventsPlaysAction, 'events')
    .set(LoadingPlaysAction, 'loading')
    .set(LoadPlayRangeAction, 'playRange')
    .set(LoadPlaysCalendarRangeAction, 'calendarRange')
    .set(LoadPlaysDateAction, 'date')
    .set(SearchPlaysAction, 'searchedText')
    .set(LoadPlaysTagsFilterAction, 'tags'),
);
