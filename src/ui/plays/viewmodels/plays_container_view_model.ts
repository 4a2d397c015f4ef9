import type { App } from '#/app/app';
import { firstDayMonth, getDateStringDB, lastDayMonth, now } from '#/extensions/date_time';
import { groupBy } from '#/extensions/list';
import { updateEvents, updateListPlays, updatePlays } from '#/lists/plays';
import { updateAllTags } from '#/lists/tags';
import type { PlaysListLayout } from '#/models/enumerations';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import type { AppState } from '#/store/app_state';
import { LoadCurrentPlayAction } from '#/store/current_play';
import {
  LoadingPlaysAction,
  LoadPlayRangeAction,
  LoadPlaysAction,
  LoadPlaysCalendarRangeAction,
  LoadPlaysDateAction,
  LoadPlaysTagsFilterAction,
  SearchPlaysAction,
} from '#/store/plays';

/** The names of the games by the day on which they were played. */
const getEvents = (plays: readonly PlayState[]): Record<string, string[]> =>
  Object.fromEntries(
    [...groupBy(plays, ({ playDate }) => getDateStringDB(playDate))].map(([day, played]) => [
      day,
      played.map(({ game }) => game.name),
    ]),
  );

export const PlaysContainerViewModel = {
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

  operations(app: App) {
    const { store } = app;
    let loads = 0;

    const whileLoading = async (work: Promise<unknown>) => {
      loads++;
      store.dispatch(LoadingPlaysAction(true));
      try {
        await work;
      } finally {
        loads--;
        store.dispatch(LoadingPlaysAction(loads > 0));
      }
    };
    const loadList = () => whileLoading(updateListPlays(app));

    const onSelectDay = (day: string) => {
      store.dispatch(LoadPlaysDateAction(day));
      return updatePlays(app, day);
    };

    const onChangeMonth = (firstDay: string, lastDay: string) => {
      store.dispatch(LoadPlaysCalendarRangeAction([firstDay, lastDay]));
      return updateEvents(app, firstDay, lastDay);
    };

    return {
      /** Begins with the whole list of the period, or with today in the calendar. */
      async open(layout: PlaysListLayout): Promise<void> {
        if (layout === 'LIST') {
          await Promise.all([loadList(), updateAllTags(app)]);
          return;
        }
        const today = now();
        const month = [firstDayMonth(today), lastDayMonth(today)] as const;
        await whileLoading(Promise.all([onSelectDay(today), onChangeMonth(...month)]));
      },

      /** Leaves nothing behind for the other layout, or for the next time. */
      close() {
        store.dispatch(SearchPlaysAction(''));
        store.dispatch(LoadPlaysAction([]));
      },

      onSelectDay,
      onChangeMonth,

      onSelectPlay: (play: PlayState) => store.dispatch(LoadCurrentPlayAction(play)),

      onSearch(text: string): Promise<void> {
        store.dispatch(SearchPlaysAction(text));
        return loadList();
      },

      // A chosen period or tag takes the place of what was searched for.
      onChangeRange(range: PlayRangeState): Promise<void> {
        store.dispatch(SearchPlaysAction(''));
        store.dispatch(LoadPlayRangeAction(range));
        return loadList();
      },

      onChangeTagsFilter(tags: readonly string[]): Promise<void> {
        store.dispatch(SearchPlaysAction(''));
        store.dispatch(LoadPlaysTagsFilterAction(tags));
        return loadList();
      },

      /** Takes back whatever narrows the list. */
      showAllPlays(): Promise<void> {
        store.dispatch(SearchPlaysAction(''));
        store.dispatch(LoadPlaysTagsFilterAction([]));
        store.dispatch(LoadPlayRangeAction({ ...PlayRangeState.init(), playRange: 'ALL' }));
        return loadList();
      },
    };
  },
};

export type PlaysModel = ReturnType<typeof PlaysContainerViewModel.select> &
  ReturnType<typeof PlaysContainerViewModel.operations>;
