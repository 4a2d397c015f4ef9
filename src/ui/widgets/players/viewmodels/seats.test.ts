/*
 * Checks the way from a lineup to seats and back: toSeats gives each player a team, addSeats and
 * seatsForTeams change the seats, and toLineup builds the teams again. The teams are compared as
 * short texts made by teamsOf.
 */
import { expect, test } from 'vitest';
import { testPlayer } from '#/models/test_records';
import {
  addSeats,
  isSameLineup,
  type Lineup,
  seatsForTeams,
  seatsInTeams,
  toLineup,
  toSeats,
} from './seats';

const ana = testPlayer(1, { name: 'Ana' });
const bob = testPlayer(2, { name: 'Bob' });
const zoe = testPlayer(3, { name: 'Zoe' });
const anonymous = testPlayer(8, { name: '?', isAnonymous: true });
const automa = testPlayer(9, { name: '!', isAutoma: true });

/** Like "1: Ana Bob | 2: Zoe". */
const teamsOf = ({ teams }: Lineup) =>
  teams
    .map(({ team, players }) => `${team}: ${players.map(({ name }) => name).join(' ')}`)
    .join(' | ');

/**
 * The anonymous player has a seat in team 3 and one in team 1, and the teams are not in order of
 * number.
 */
const before: Lineup = {
  useTeams: true,
  players: [ana, bob, anonymous, anonymous],
  teams: [
    { team: 3, players: [ana, anonymous], winner: true, score: 7 },
    { team: 1, players: [anonymous, bob], winner: false, score: 2 },
  ],
};

test('teams keep what is known of them while players come and go', () => {
  const seats = toSeats(before);
  expect(isSameLineup(before, toLineup(seats, true, before))).toBe(true);
  // Takes away only the anonymous player of team 1. Comparing objects works because toSeats passes
  // the players on as they are.
  const staying = seats.filter(({ player, team }) => player !== anonymous || team !== 1);
  const after = toLineup(addSeats(staying, [zoe], 2), true, before);
  expect(teamsOf(after)).toBe('1: Bob | 2: Zoe | 3: Ana ?');
  // Teams 1 and 3 keep their scores; team 2 was not known before, so it has none.
  expect(after.teams.map(({ score }) => score)).toEqual([2, null, 7]);
  expect(isSameLineup(before, after)).toBe(false);
});

test.each([
  ['1: Ana | 2: Bob | 3: Zoe', 'everybody is in one of their own', false],
  ['1: Ana Bob Zoe', 'those who play against the game are one', true],
])('teams begin as %s: %s', (teams, _, cooperative) => {
  const lineup: Lineup = { useTeams: false, players: [ana, automa, bob], teams: [] };
  // All five seats start in team 1. Unless the game is cooperative, Ana, Bob and Zoe get 1, 2 and
  // 3, while the automas stay at 1.
  const seats = seatsForTeams(addSeats(toSeats(lineup), [automa, zoe], 1), cooperative);
  expect(teamsOf(toLineup(seatsInTeams(seats), true, lineup))).toBe(teams);
  const without = toLineup(seats, false, lineup);
  // Without teams the automas are kept, behind those with names.
  expect(teamsOf(without)).toBe('1: Ana Bob Zoe ! !');
  // Turned off and on again, they are as they were.
  expect(seatsForTeams(seats, cooperative)).toEqual(seats);
});
