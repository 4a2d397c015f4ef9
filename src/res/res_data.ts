import { getHumanDateStringLang, getYear } from '#/extensions/date_time';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { PlayRange } from '#/models/enumerations';
import type { PlayRangeState } from '#/models/play_range_state';

const fixedPeriods: Readonly<Partial<Record<PlayRange, TextKey>>> = {
  ALL: 'all_time_stats',
  YEAR_1: 'last_year',
  MONTHS_6: 'last_6_months',
  MONTHS_3: 'last_3_months',
  MONTHS_1: 'last_month',
  DAYS_15: 'last_15_days',
  WEEK_1: 'last_week',
};

const playsTitles: Readonly<Partial<Record<PlayRange, TextKey>>> = {
  ALL: 'all_my_plays',
  YEAR_1: 'plays_last_year',
  MONTHS_6: 'plays_last_6_months',
  MONTHS_3: 'plays_last_3_months',
  MONTHS_1: 'plays_last_month',
  DAYS_15: 'plays_last_15_days',
  WEEK_1: 'plays_last_week',
};

/** Passed over at the start of a word, so that "(Ana)" still gives an A. */
const specialChars = ['(', ')', '[', ']', '-', '.'];

const initial = (word: string): string => {
  const [first = '', second = ''] = word;
  return specialChars.includes(first) ? second : first;
};

const spansYears = ({ fromToDay1, fromToDay2 }: PlayRangeState): boolean =>
  fromToDay1 !== null && fromToDay2 !== null && getYear(fromToDay1) !== getYear(fromToDay2);

export const ResData = {
  /** The address of a game's page, without its id. */
  bggGamePage: 'https://boardgamegeek.com/boardgame/',

  /** Completes an address of BGG's own texts; null for what is no page or picture of the web. */
  getBGGLink(address: string): string | null {
    const site = 'https://boardgamegeek.com/';
    if (!URL.canParse(address, site)) return null;
    const { protocol, href } = new URL(address, site);
    return ['http:', 'https:', 'mailto:'].includes(protocol) ? href : null;
  },

  /** The portrait of a user of BGG; null for those without one. */
  getBGGAvatar: (file: string): string | null =>
    file ? `https://cf.geekdo-static.com/avatars/${file}` : null,

  getPlayRangeLabel(texts: BoardGamesLocalizations, range: PlayRangeState): string {
    const day = (date: string | null, { addYear = true, useToday = true } = {}) =>
      // A saved period may have lost a date that could not be read.
      date === null ? '…' : getHumanDateStringLang(texts, date, { addYear, useToday });
    const fixed = fixedPeriods[range.playRange];
    if (fixed) return texts.text(fixed);
    return range.playRange === 'FROM_DAY'
      ? texts.replaceText('from_to_day', '%DAY%', day(range.fromDay, { useToday: false }))
      : texts.replaceSomeText('range_dates', {
          '%DAY1%': day(range.fromToDay1, { addYear: spansYears(range) }),
          '%DAY2%': day(range.fromToDay2),
        });
  },

  /** The title for the plays of a period. */
  getPlaysTitle(texts: BoardGamesLocalizations, range: PlayRangeState): string {
    const title = playsTitles[range.playRange];
    return title ? texts.text(title) : ResData.getPlayRangeLabel(texts, range);
  },

  /** They stand for a missing cover. "Orchard & Ferrymen" are O and F. */
  getGameLetters: (name: string): string =>
    ResData.getPlayerName(name.match(/[\p{L}\p{N}]\S*/gu)?.join(' ') ?? name),

  /** The initials in a player's avatar. */
  getPlayerName(name: string | null): string {
    if (!name?.trim()) return '-';
    const [first = '', second] = name.trim().split(' ');
    return second === undefined
      ? [...first].slice(0, 2).join('')
      : (initial(first) + initial(second)).toUpperCase();
  },
};
