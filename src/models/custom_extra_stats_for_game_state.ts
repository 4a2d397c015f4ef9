import { sum } from '#/extensions/list';
import type { GameState } from '#/models/game_state';
import type { PlayerState } from '#/models/player_state';

/** How often the players of a game had which value of a custom field, and won with it. */
export type CustomExtraStatsForGameState = Readonly<{
  game: GameState;
  players: readonly CustomExtraStatsForPlayerState[];
}>;

export type CustomExtraStatsForPlayerState = Readonly<{
  player: PlayerState;
  count: number;
  countWon: number;
  values: readonly CustomExtraListValuesState[];
}>;

type CustomExtraListValuesState = Readonly<{
  value: string;
  count: number;
  countWon: number;
}>;

/** The same statistics seen from one value. */
type CustomExtraStatsForValueInListState = Readonly<{
  value: string;
  players: readonly CustomExtraPlayerState[];
  count: number;
  countWon: number;
}>;

type CustomExtraPlayerState = Readonly<{
  player: PlayerState;
  count: number;
  countWon: number;
}>;

export const CustomExtraStatsForGameState = {
  /**
   * One entry for each value, in the order in which the values first appear. Players who had the value most
   * often come first.
   */
  getStatsForValueInList(
    stats: CustomExtraStatsForGameState,
  ): CustomExtraStatsForValueInListState[] {
    const values = new Set(stats.players.flatMap(entry => entry.values.map(({ value }) => value)));
    return [...values].map(value => {
      const players = stats.players
        .flatMap(({ player, values }) =>
          values
            .filter(entry => entry.value === value)
            .map(({ count, countWon }) => ({ player, count, countWon })),
        )
        .sort((a, b) => b.count - a.count || b.countWon - a.countWon);
      return {
        value,
        players,
        count: sum(players.map(({ count }) => count)),
        countWon: sum(players.map(({ countWon }) => countWon)),
      };
    });
  },
};
