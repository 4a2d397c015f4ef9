import { getDateStringDB, isSameDay, now, UNDATED } from '#/extensions/date_time';
import { getQuantityPlays, getQuantityWinPlays } from '#/extensions/list';
import { cutIntoBlocks, getPeriodDays } from '#/extensions/period_days';
import type { CountedPlay, InfoPlayerRangeDates } from '#/models/info_player';
import type { PlayRangeState, RangeBlock } from '#/models/play_range_state';
import type { PlayerState } from '#/models/player_state';

/**
 * The points of the chart of a period, in which each of its plays counts once. Those whose day nobody
 * knows have a point of their own.
 */
export function countByBlock(
  range: PlayRangeState,
  rows: readonly CountedPlay[],
  player: PlayerState | null = null,
  current = now(),
): InfoPlayerRangeDates[] {
  const dated = rows.filter(({ playDate }) => !isSameDay(playDate, UNDATED));
  const [first, last] = getDays(range, dated, current);
  const blocks: RangeBlock[] = cutIntoBlocks(first, last);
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
  const [first, last] = getPeriodDays(range, current);
  if (first !== null) return [first, last] as const;
  const bounds = { first: current, last: current };
  for (const { playDate } of plays) {
    if (playDate < bounds.first) bounds.first = playDate;
    if (playDate > bounds.last) bounds.last = playDate;
  }
  return [bounds.first, bounds.last] as const;
}
