/*
 * Gives the plays page its data and its actions. select derives a flat model from the store, reads
 * names the updates that fill the lists, and operations work by dispatching, so a change of day,
 * month, search, tag or range reaches the page through the store and those updates. Actions that
 * belong to one tap are bundled with together.
 */
import type { App } from '#/app/app';
import { firstDayMonth, getDateStringDB, lastDayMonth, now } from '#/extensions/date_time';
import { groupBy } from '#/extensions/list';
import { updateLastPlays, updateShownPlays } from '#/lists/plays';
import { updateAllTags } from '#/lists/tags';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { AppState } from '#/store/app_state';
import {
  LoadPlayRangeAction,
  LoadPlaysCalendarRangeAction,
  LoadPlaysDateAction,
  LoadPlaysTagsFilterAction,
  SearchPlaysAction,
  TapPlaysDayAction,
} from '#/store/plays';
import { together } from '#/store/together';

/** The names of the games by the day on which they were played. */
const getEvents = (plays: readonly PlayState[]): Record<string, string[]> =>
  Object.fromEntries(
    [...groupBy(plays, ({ playDate }) => getDateStringDB(playDate))].map(([day, played]) => [
      day,
      played.map(({ game }) => game.name),
    ]),
  );

export const PlaysContainerViewModel = {
  // The events keep one name per play, so a game that was played twice on a day is named twice.
  // Their keys are days without the hour: plays at 2024-03-10 09:00:00 and at 2024-03-10 share one
  // entry.
  select: ({ plays, preferences, tags, dashboard }: AppState) => ({
    playsListLayout: preferences.playsListLayout,
    plays: plays.plays,
    loading: plays.loading,
    searchedText: plays.searchedText,
    playRange: plays.playRange,
    selectedTags: plays.tags,
    tags: tags.tags.map(({ name }) => name),
    events: getEvents(plays.events),
    isLogEmpty: dashboard.plays.length === 0,
  }),

  reads: [updateShownPlays, updateLastPlays, updateAllTags],

  operations({ store }: App) {
    return {
      /** The calendar begins with today. */
      openCalendar(): void {
        // Read once, so that the day and both ends of the month come from the same moment, also
        // around midnight.
        const today = now();
        store.dispatch(
          together(
            LoadPlaysDateAction(today),
            TapPlaysDayAction(null),
            LoadPlaysCalendarRangeAction([firstDayMonth(today), lastDayMonth(today)]),
          ),
        );
      },

      // Shows the day without counting it as tapped, and takes back an earlier tap.
      onSelectDay: (day: string) =>
        store.dispatch(together(LoadPlaysDateAction(day), TapPlaysDayAction(null))),
      onTapDay: (day: string) => store.dispatch(TapPlaysDayAction(day)),
      onChangeMonth: (firstDay: string, lastDay: string) =>
        store.dispatch(LoadPlaysCalendarRangeAction([firstDay, lastDay])),

      onSearch: (text: string) => store.dispatch(SearchPlaysAction(text)),

      // A chosen period or tag takes the place of what was searched for.
      onChangeRange(range: PlayRangeState): void {
        // The chosen tags stay, so the new period narrows the list together with them.
        store.dispatch(together(SearchPlaysAction(''), LoadPlayRangeAction(range)));
      },

      onChangeTagsFilter(tags: readonly string[]): void {
        // The chosen period stays in the same way.
        store.dispatch(together(SearchPlaysAction(''), LoadPlaysTagsFilterAction(tags)));
      },

      /** Takes back whatever narrows the list. */
      showAllPlays(): void {
        // PlayRangeState.init() supplies the other fields of the range; only playRange is replaced
        // here.
        store.dispatch(
          together(
            SearchPlaysAction(''),
            LoadPlaysTagsFilterAction([]),
            LoadPlayRangeAction({ ...PlayRangeState.init(), playRange: 'ALL' }),
          ),
        );
      },
    };
  },
};

export type PlaysModel = ReturnType<typeof PlaysContainerViewModel.select> &
  ReturnType<typeof PlaysContainerViewModel.operations>;
