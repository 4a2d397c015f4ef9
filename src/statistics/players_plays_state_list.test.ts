/*
 * Checks the places of players in a play under both score rules. Fixed cases come first; then 200
 * generated plays are compared with a separate calculation of each place, and the groups, laid end
 * to end, must equal the flat list of positions.
 */
import { expect, test } from 'vitest';
import type { CalculateWinner } from '#/models/enumerations';
import { testResult } from '#/models/test_records';
import { chance } from '#/services/demo/chance';
import {
  getPlayerPosition,
  getPlayerPositions,
  getPlayerPositionsByGroups,
} from './players_plays_state_list';

/** "20*" is a winner with 20 points, "-" a player without a score. */
const results = (...scores: string[]) =>
  scores.map((score, index) =>
    testResult(index + 1, {
      score: score.startsWith('-') ? null : Number.parseInt(score, 10),
      winner: score.endsWith('*') || null,
    }),
  );

// Winners share place 1 whatever their score: of 30, 10*, 20 and 20* the two marked ones are
// first, then 30, then 20. A missing score counts as 0, which beats 20 and 30 under
// `LOWER_SCORES`.
test.each<[CalculateWinner, string[], number[]]>([
  ['HIGHER_SCORES', ['30', '10*', '20', '20*'], [2, 1, 3, 1]],
  ['HIGHER_SCORES', ['20', '30', '30', '20', '5'], [2, 1, 1, 2, 3]],
  ['HIGHER_SCORES', ['0', '-', '-3'], [1, 1, 1]],
  ['LOWER_SCORES', ['30', '20', '-'], [3, 2, 1]],
  ['LOWER_SCORES', ['5', '5', '40*'], [2, 2, 1]],
  ['HIGHER_SCORES', ['7'], [1]],
])('%s: players with %j take the places %j', (rule, scores, places) => {
  const players = results(...scores);
  expect(players.map(({ player }) => getPlayerPosition(players, player.id, rule))).toEqual(places);
});

test('a player who did not take part has no place', () => {
  expect(getPlayerPosition(results('7'), 99, 'HIGHER_SCORES')).toBeNull();
  expect(getPlayerPositionsByGroups([], 'HIGHER_SCORES')).toEqual([]);
});

test('places follow the rule of the table for any results', () => {
  const luck = chance(7);
  for (let round = 0; round < 200; round++) {
    // Few possible scores among several players make ties frequent.
    const players = Array.from({ length: luck.between(0, 7) }, (_, index) =>
      testResult(index + 1, {
        score: luck.once(4) ? null : luck.between(-1, 2),
        winner: luck.once(3),
      }),
    );
    const rule = luck.pick(['HIGHER_SCORES', 'LOWER_SCORES'] as const);
    // The sign turns a low score into a high strength for `LOWER_SCORES`, so greater is better
    // under both rules.
    const direction = rule === 'HIGHER_SCORES' ? 1 : -1;
    // A place is one more than the number of different results that beat it.
    const strength = ({ winner, score }: (typeof players)[number]) =>
      winner ? Number.POSITIVE_INFINITY : direction * (score ?? 0);
    // A deep copy, since a shallow one would share the rows and hide a change made to them.
    const before = structuredClone(players);

    for (const { player, position } of getPlayerPositions(players, rule)) {
      // With strengths 2, 2 and 1, the last player has [2, 2] here: one different value, so place
      // 2 and not 3.
      const better = players.map(strength).filter(other => other > strength(player));
      expect(position).toBe(new Set(better).size + 1);
    }
    const groups = getPlayerPositionsByGroups(players, rule);
    expect(groups.flat()).toEqual(getPlayerPositions(players, rule));
    expect(groups.map(group => new Set(group.map(({ position }) => position)).size)).toEqual(
      groups.map(() => 1),
    );
    // The groups come in order of place, 1, 2, 3 and so on without gaps.
    expect(groups.map(([first]) => first?.position)).toEqual(groups.map((_, index) => index + 1));
    expect(players).toEqual(before);
  }
});
