/*
 * Finds the periods that have just ended and offers the owner's plays in them for sharing.
 * promptsOf picks the periods from the date and from what was closed before; getPlaysToShare then
 * reads the plays of each and drops those with too few games. Closing an offer stores a date in
 * the preferences, which promptsOf compares on the next call. The view model selects these dates,
 * so a change in them tells the page to load again.
 */
import type { App } from '#/app/app';
import {
  firstDayMonth,
  firstDayYear,
  getYear,
  isMonday,
  isMonthFirstDays,
  isSameDay,
  isYearFirstDays,
  lastDayMonth,
  lastWeekend,
  monthText,
  now,
  prevMonth,
} from '#/extensions/date_time';
import { getDate } from '#/extensions/string';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { InfoGame } from '#/models/info_game';
import type { SimpleBoardGame } from '#/models/simple_board_game';
import { PlayersModule } from '#/modules/players_module';
import { toSimpleBoardGame } from '#/statistics/info_game';
import type { AppState } from '#/store/app_state';
import {
  LastShareGamesDateAction,
  LastShareWeekendGamesDateAction,
  type PreferencesState,
} from '#/store/preferences';

/** A weekend that was worth telling about has more games than this. */
const fewGames = 3;

/** A time that is just over, whose plays the owner may want to show to others. */
type Prompt = Readonly<{
  message: TextKey;
  title: (texts: BoardGamesLocalizations) => string;
  period: readonly [start: string, end: string];
  /**
   * Counts different games, not plays: five plays of one game are not enough for a weekend.
   */
  gamesNeeded: number;
  /** Hides it until the next such time. */
  hide: () => ReturnType<typeof LastShareGamesDateAction | typeof LastShareWeekendGamesDateAction>;
}>;

/**
 * A prompt with its texts filled in and its games read, ready to be shown.
 */
export type PlaysToShare = Readonly<{
  message: string;
  title: string;
  subtitle: string;
  covers: readonly SimpleBoardGame[];
  infoGames: readonly InfoGame[];
  hide: () => void;
}>;

/** The prompts of a day: the weekend on Mondays, the month or the year on the first days after it. */
function promptsOf(
  today: string,
  { lastShareGamesDate, lastShareWeekendGamesDate }: PreferencesState,
): Prompt[] {
  const prompts: Prompt[] = [];
  const month = firstDayMonth(today);
  const hidden = lastShareGamesDate === null ? null : getDate(lastShareGamesDate);
  // The stored date is the first day of the month in which the offer was closed. Closed on 1 or 3
  // April, it is 1 April and matches until the end of April; in May the month is 1 May and the
  // offer is back.
  if (isMonthFirstDays(today) && !(hidden && isSameDay(hidden, month))) {
    const lastMonth = prevMonth(month);
    const isYear = isYearFirstDays(today);
    // On 3 April 2024 the period is 1 to 31 March. On 2 January 2024 the last month is December
    // 2023, so the period runs from 1 January to 31 December 2023, and the title takes its year
    // from there too.
    prompts.push({
      message: isYear ? 'share_plays_last_year' : 'share_plays_last_month',
      title: texts =>
        texts.replaceSomeText(isYear ? 'plays_year_title' : 'plays_month_title', {
          '%%MONTH%%': monthText(texts, lastMonth),
          '%%YEAR%%': getYear(lastMonth),
        }),
      period: [isYear ? firstDayYear(lastMonth) : lastMonth, lastDayMonth(lastMonth)],
      gamesNeeded: 1,
      hide: () => LastShareGamesDateAction(month),
    });
  }
  const closed = lastShareWeekendGamesDate === null ? null : getDate(lastShareWeekendGamesDate);
  // Closed at 09:00, the offer is still hidden at 10:00 because the day is the same, and it
  // returns on the next Monday. A stored time later than today hides it as well.
  if (isMonday(today) && !(closed && (closed > today || isSameDay(closed, today)))) {
    prompts.push({
      message: 'share_plays_last_weekend',
      title: texts => texts.text('plays_weekend_title'),
      period: lastWeekend(today),
      gamesNeeded: fewGames + 1,
      // The moment of closing is stored here, as it is compared by day and not by month.
      hide: () => LastShareWeekendGamesDateAction(now()),
    });
  }
  // On a Monday in the first days of a month both can be in the list, the month or year first.
  return prompts;
}

/** Plays that the owner of the device could share today. */
export async function getPlaysToShare(app: App, today = now()): Promise<readonly PlaysToShare[]> {
  const { store, texts } = app;
  const { me, preferences } = store.getState();
  // The plays are those of the owner, so without one there is nothing to read.
  if (!me) return [];
  const found = await Promise.all(
    promptsOf(today, preferences).map(async ({ message, title, period, gamesNeeded, hide }) => {
      const { infoGames, infoPlayer } = await PlayersModule.getPlayerInfoExpanded(app, me, period);
      // An empty list disappears in the flat() below, which keeps the others in their order.
      if (infoGames.length < gamesNeeded) return [];
      const plays = infoPlayer.playsCount;
      return {
        message: texts.replaceText(message, '%%PLAYS%%', plays),
        title: title(texts),
        subtitle: texts.replaceText('count_plays', '0', plays),
        covers: toSimpleBoardGame(infoGames),
        infoGames,
        // The prompt only makes the action; it takes effect when it is dispatched here.
        hide: () => void store.dispatch(hide()),
      };
    }),
  );
  return found.flat();
}

export const SharePromptsViewModel = {
  /** Whenever one of these changes, another picture may be on offer. */
  select: ({ me, preferences }: AppState) => ({
    me,
    lastShareGamesDate: preferences.lastShareGamesDate,
    lastShareWeekendGamesDate: preferences.lastShareWeekendGamesDate,
  }),
  operations: (app: App) => ({ load: () => getPlaysToShare(app) }),
};
