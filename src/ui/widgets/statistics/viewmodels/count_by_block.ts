import { getDateStringDB } from '#/extensions/date_time';
import { getQuantityPlays, getQuantityWinPlays } from '#/extensions/list';
import type { CountedPlay, InfoPlayerRangeDates } from '#/models/info_player';
import type { RangeBlock } from '#/models/play_range_state';
import type { PlayerState } from '#/models/player_state';

/** The points of a chart. A day on which two blocks meet counts in the first one. */
export function countByBlock(
  blocks: readonly RangeBlock[],
  rows: readonly CountedPlay[],
  player: PlayerState | null = null,
): InfoPlayerRangeDates[] {
  const days = blocks.map(([first, last]) => [getDateStringDB(first), getDateStringDB(last)]);
  const rowsOf: CountedPlay[][] = blocks.map(() => []);
  for (const row of rows) {
    const day = getDateStringDB(row.playDate);
    const index = days.findIndex(([first = '', last = '']) => first <= day && day <= last);
    rowsOf[index]?.push(row);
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
