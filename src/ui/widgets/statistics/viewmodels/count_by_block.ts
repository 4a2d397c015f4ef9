import {
  addDays,
  daysBetween,
  getDateStringDB,
  isSameDay,
  now,
  time000,
  UNDATED,
} from '#/extensions/date_time';
import { getQuantityPlays, getQuantityWinPlays } from '#/extensions/list';
import type { CountedPlay, InfoPlayerRangeDates } from '#/models/info_player';
import { type Days, PlayRangeState } from '#/models/play_range_state';
import type { PlayerState } from '#/models/player_state';

/**
 * The points of the chart of a period, in which each of its plays counts once. Plays without a known day have
 * a point of their own.
 */
export function countByBlock(
  range: PlayRangeState,
  rows: readonly CountedPlay[],
  player: PlayerState | null = null,
  current = now(),
): InfoPlayerRangeDates[] {
  const dated = rows.filter(({ playDate }) => !isSameDay(playDate, UNDATED));
  const [first, last] = getDays(range, dated, current);
  const blocks = cutIntoBlocks(first, last);
  if (dated.length < rows.length) blocks.unshift([UNDATED, UNDATED]);
  const rowsOf: CountedPlay[][] = blocks.map(() => []);
  for (const row of rows) {
    const day = getDateStringDB(row.playDate);
    // The plays without a day are older than all others.
    rowsOf[blocks.findIndex(([, lastDay]) => day <= getDateStringDB(lastDay))]?.push(row);
  }
  return blocks.map(([firstDay, lastDay], index) => {
    const own = (rowsOf[index] ?? []).map(row => ({ ...row, winner: row.winner ?? 0 }));
    const playsWin = getQuantityWinPlays(own);
    return {
      infoPlayer: { player, playsCount: getQuantityPlays(own), playsWin },
      firstDay,
      lastDay,
    };
  });
}

/** The whole log begins with its first play. It ends today, or with a play that is dated later. */
function getDays(range: PlayRangeState, plays: readonly CountedPlay[], current: string) {
  const [first, last] = PlayRangeState.getDays(range, current);
  if (first !== null) return [first, last] as const;
  const bounds = { first: current, last: current };
  for (const { playDate } of plays) {
    if (playDate < bounds.first) bounds.first = playDate;
    if (playDate > bounds.last) bounds.last = playDate;
  }
  return [bounds.first, bounds.last] as const;
}

/**
 * The points of a chart from one day to another, oldest first. They are equally long, as nobody could
 * compare them otherwise; where that is impossible, some are a day longer.
 */
function cutIntoBlocks(first: string, last: string): Days[] {
  const total = daysBetween(time000(first), time000(last)) + 1;
  const count = total <= 7 ? total : ([6, 5, 7].find(parts => total % parts === 0) ?? 6);
  const dayAt = (days: number) => getDateStringDB(addDays(first, days));
  const startOf = (block: number) => Math.round((block * total) / count);
  return Array.from({ length: count }, (_, i) => [dayAt(startOf(i)), dayAt(startOf(i + 1) - 1)]);
}
