/*
 * Switches the plays between list and calendar, and gathers what a shared picture of them needs.
 * Sharing takes one state of the store, derives the period and the title from it, and asks
 * PlayersModule for the games of that period. getPeriod and getTitle have to follow the same
 * precedence, or the title would not fit the figures.
 */
import type { App } from '#/app/app';
import { getYear, monthText } from '#/extensions/date_time';
import { sum } from '#/extensions/list';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayersModule } from '#/modules/players_module';
import { ResData } from '#/res/res_data';
import { toSimpleBoardGame } from '#/statistics/info_game';
import type { AppState } from '#/store/app_state';
import { LoadPlaysAction } from '#/store/plays';
import { PlaysListLayoutAction } from '#/store/preferences';
import { together } from '#/store/together';

export const PlaysActionsViewModel = {
  select: ({ preferences }: AppState) => ({ playsListLayout: preferences.playsListLayout }),

  operations(app: App) {
    const { store, texts } = app;
    return {
      changePlaysListLayout() {
        // Both changes go out in one dispatch, so the new layout is not shown with the plays of
        // the old one.
        const { playsListLayout } = store.getState().preferences;
        // The list and a day of the calendar share their place.
        store.dispatch(
          together(
            LoadPlaysAction([]),
            PlaysListLayoutAction(playsListLayout === 'LIST' ? 'CALENDAR' : 'LIST'),
          ),
        );
      },

      /** The games of the plays that show, or of their month, for a picture; null when there are none. */
      async getPlaysToShare() {
        // Taken once, before the waiting: the title then describes the same selection as the
        // figures, even if the user changes it meanwhile.
        const state = store.getState();
        const { plays, tags, searchedText } = state.plays;
        // Tags and searched text belong to the list, so the calendar ignores them. In the list the
        // plays in the store already fit them, and their ids narrow the games; null sets no such
        // limit.
        const isNarrowed =
          state.preferences.playsListLayout === 'LIST' && (tags.length > 0 || searchedText !== '');
        const { infoGames } = await PlayersModule.getAllPlayerInfoExpanded(app, getPeriod(state), {
          only: isNarrowed ? new Set(plays.map(({ id }) => id)) : null,
        });
        if (infoGames.length === 0) return null;
        // Adds up the plays of each game, not the games: 3 of one and 1 of another give 4.
        const count = sum(infoGames.map(({ playsCount }) => playsCount));
        return {
          covers: toSimpleBoardGame(infoGames),
          infoGames,
          title: getTitle(texts, state),
          subtitle: texts.replaceText('count_plays', '0', count),
        };
      },
    };
  },
};

/**
 * A period without a first or a last day, which takes in all plays.
 */
const ever = [null, null] as const;

/**
 * The calendar counts its month, or everything before a range is set. In the list a searched text
 * lifts the period, because a search goes through all plays.
 */
function getPeriod({ preferences, plays }: AppState) {
  if (preferences.playsListLayout === 'CALENDAR') return plays.calendarRange ?? ever;
  return plays.searchedText ? ever : PlayRangeState.getDays(plays.playRange);
}

/**
 * In the list a searched text comes first, then the tags, then the period alone. Tags get the
 * period added unless it is ALL, as in 'holiday, party – Last 7 days'.
 */
function getTitle(texts: BoardGamesLocalizations, { preferences, plays }: AppState): string {
  if (preferences.playsListLayout === 'LIST') {
    const { searchedText, tags, playRange } = plays;
    if (searchedText) return searchedText;
    if (tags.length === 0) return ResData.getPlaysTitle(texts, playRange);
    const names = tags.join(', ');
    const isAll = playRange.playRange === 'ALL';
    return isAll ? names : `${names} – ${ResData.getPlayRangeLabel(texts, playRange)}`;
  }
  // Month and year come from the first day of the range, so the range has to start within the
  // month that shows. Without a range the title is just the general word for plays.
  const [month] = plays.calendarRange ?? [];
  if (!month) return texts.text('plays');
  return texts.replaceSomeText('plays_month_title', {
    '%%MONTH%%': monthText(texts, month),
    '%%YEAR%%': getYear(month),
  });
}
