import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';

/** Few enough for a small phone. The comparison has all of them. */
const MOST_PLAYS = 5;

/** A question, and below it the latest plays that it is about. */
export function withPlays(
  texts: BoardGamesLocalizations,
  question: string,
  plays: readonly Readonly<{ gameName: string; date: string }>[],
): string {
  const latestFirst = plays.toSorted((a, b) => b.date.localeCompare(a.date));
  const day = (date: string) =>
    getHumanMinimalDateStringLang(texts, date, { addYearWhenIsNecessary: true });
  const lines = latestFirst
    .slice(0, MOST_PLAYS)
    .map(({ gameName, date }) => `${gameName}, ${day(date)}`);
  return [question, '', ...lines, ...(plays.length > MOST_PLAYS ? ['…'] : [])].join('\n');
}
