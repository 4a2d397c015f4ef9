/*
 * Pins down how matchPlayers assigns known players to received ones, first one at a time and then
 * in a group, where one match affects another.
 */
import { expect, test } from 'vitest';
import { testPlayer } from '#/models/test_records';
import { matchPlayers } from './match_players';

const players = [
  testPlayer(1, { name: '', isAnonymous: true }),
  testPlayer(2, { name: '', isAutoma: true }),
  testPlayer(3, { name: 'Ann' }),
  testPlayer(4, { name: 'Bobby', bggUsername: 'Bob99' }),
  testPlayer(5, { name: 'Robert' }),
];

// A BGG name outweighs the name: Robert with Bob99 is player 4, not 5. Bobby with bobby2 is
// nobody, since player 4 has another BGG name. An empty name does not match players 1 and 2, whose
// names are empty too.
test.each([
  ['ANONYMOUS player', null, 1],
  ['automa', null, 2],
  ['ann', null, 3],
  ['Robert', 'Bob99', 4],
  ['robert', 'bob99', 4],
  ['Bobby', 'bobby2', undefined],
  ['', '', undefined],
  ['', null, undefined],
  ['Zoe', null, undefined],
])('"%s" with the BGG name %s is player %s', (name, bggUsername, id) => {
  const received = { name, bggUsername } as never;
  const [match] = matchPlayers([received], players);
  expect(match?.player?.id).toBe(id);
});

test('a player gets one result only, but several players may be anonymous', () => {
  const received = [
    { name: 'Bobby', bggUsername: null },
    { name: 'Ann', bggUsername: 'bob99' },
    { name: 'ann', bggUsername: null },
    { name: 'Ann', bggUsername: null },
    { name: 'ANONYMOUS player', bggUsername: null },
    { name: 'ANONYMOUS player', bggUsername: null },
  ];
  const matches = matchPlayers(received as never, players);
  // The second entry gets player 4 by its BGG name, so the first, though earlier and called Bobby,
  // gets nobody. The third takes player 3, which leaves none for the fourth.
  expect(matches.map(({ player }) => player?.id)).toEqual([undefined, 4, 3, undefined, 1, 1]);
});
