/*
 * Checks that counts grouped by player are regrouped by value, with players sorted and totals
 * added up.
 */
import { expect, test } from 'vitest';
import { CustomExtraStatsForGameState } from '#/models/custom_extra_stats_for_game_state';

test('statistics by player turn into statistics by value, the most frequent player first', () => {
  const [ann, bob] = ['Ann', 'Bob'].map(name => ({ name }));
  // The cast allows leaving out `game` and the players' own totals, which the method does not
  // read.
  const stats = {
    players: [
      {
        player: ann,
        values: [
          { value: 'Elves', count: 2, countWon: 1 },
          { value: 'Orcs', count: 1, countWon: 1 },
        ],
      },
      { player: bob, values: [{ value: 'Elves', count: 3, countWon: 2 }] },
    ],
  } as unknown as CustomExtraStatsForGameState;
  // Bob leads with 3 against 2 although Ann is listed first. The totals for "Elves" are sums over
  // both: 3 + 2 = 5 plays and 2 + 1 = 3 wins.
  expect(CustomExtraStatsForGameState.getStatsForValueInList(stats)).toEqual([
    {
      value: 'Elves',
      players: [
        { player: bob, count: 3, countWon: 2 },
        { player: ann, count: 2, countWon: 1 },
      ],
      count: 5,
      countWon: 3,
    },
    { value: 'Orcs', players: [{ player: ann, count: 1, countWon: 1 }], count: 1, countWon: 1 },
  ]);
});
