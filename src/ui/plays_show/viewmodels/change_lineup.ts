import type { CalculateWinner } from '#/models/enumerations';
import type { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { Draft } from '#/models/repository/record';
import { copyAndSortByScore } from '#/statistics/players_plays_state_list';
import type { Lineup } from '#/ui/widgets/players/viewmodels/seats';

type Seat = Readonly<{ player: PlayerState; team: number | null }>;

/**
 * The results after a change of players or teams. Players who stay keep their result, and with its id
 * everything that is stored for it. New players have no id yet.
 */
export function changeLineup(
  results: readonly PlayersPlaysState[],
  { useTeams, players, teams }: Lineup,
  calculateWinner: CalculateWinner = 'HIGHER_SCORES',
): Draft<PlayersPlaysState>[] {
  const seats: Seat[] = useTeams
    ? teams.flatMap(({ team, players }) => players.map(player => ({ player, team })))
    : players.map(player => ({ player, team: null }));
  const free = new Set(results);
  const take = (isMeant: (result: PlayersPlaysState) => boolean) => {
    const found = [...free].find(isMeant);
    if (found) free.delete(found);
    return found;
  };
  // The anonymous player may sit there several times: the one who stays in a team is found first.
  const stayed = seats.map(({ player, team }) =>
    take(result => result.player.id === player.id && result.team === team),
  );
  const own = seats.map(
    ({ player }, index) => stayed[index] ?? take(result => result.player.id === player.id),
  );
  // Another phone may have sent a result for the one who leaves: whoever takes the place gets that as well.
  const [left, ...othersLeft] = free;
  const place = own.indexOf(undefined);
  const newcomer = own.indexOf(undefined, place + 1) < 0 ? seats[place] : undefined;
  if (!useTeams && newcomer && left?.team === null && othersLeft.length === 0 && !hasResult(left)) {
    own[place] = { ...left, player: newcomer.player };
  }
  const leaderOf = (team: number | null) =>
    findLeader(
      own.flatMap((row, index) => (row && seats[index]?.team === team ? row : [])),
      team,
      calculateWinner,
    );
  let lastSeat = Math.max(0, ...results.map(({ seatOrder }) => seatOrder ?? 0));

  const rows = seats.map(({ player, team }, index): Draft<PlayersPlaysState> => {
    const result = own[index];
    const leader = leaderOf(team);
    if (result) {
      const { score, winner } = leader ?? result;
      const isSame = result.team === team && result.score === score && result.winner === winner;
      return isSame ? result : { ...result, team, score, winner };
    }
    if (leader) return { ...leader, id: null, player, team };
    lastSeat += 1;
    return { ...noResult, player, team, seatOrder: lastSeat };
  });
  // If a whole team began, one of its players begins now.
  const starter = rows.find(({ startPlayer }) => startPlayer);
  // With the only winner gone, it is open again who has won.
  const isOpen = results.some(({ winner }) => winner) && !rows.some(({ winner }) => winner);
  return rows.map(row => {
    const isTooMany = !useTeams && row.startPlayer && row !== starter;
    return isTooMany || isOpen
      ? { ...row, ...(isTooMany && { startPlayer: false }), ...(isOpen && { winner: null }) }
      : row;
  });
}

/** Whoever has come to the table on another phone, while the user was choosing here, stays there. */
export function keepArrived(
  lineup: Lineup,
  before: readonly PlayersPlaysState[],
  now: readonly PlayersPlaysState[],
): Lineup {
  const arrived = now
    .filter(({ id }) => !before.some(old => old.id === id))
    .map(({ player }) => player)
    .filter(({ id }) => !lineup.players.some(player => player.id === id));
  return {
    ...lineup,
    players: [...lineup.players, ...arrived],
    teams: lineup.teams.map((team, index) =>
      index === 0 ? { ...team, players: [...team.players, ...arrived] } : team,
    ),
  };
}

/** For everybody who has just come into a team: the result there whose points are now theirs as well. */
export function getLeaders(
  results: readonly PlayersPlaysState[],
  changed: readonly Draft<PlayersPlaysState>[],
  calculateWinner: CalculateWinner,
): ReadonlyMap<Draft<PlayersPlaysState>, PlayersPlaysState> {
  const before = (row: Draft<PlayersPlaysState>) => results.filter(({ id }) => id === row.id);
  return new Map(
    changed.flatMap(row => {
      const members = changed.filter(({ team }) => team === row.team).flatMap(before);
      const leader = findLeader(members, row.team, calculateWinner);
      const isNew = before(row).every(({ team }) => team !== row.team);
      return leader && isNew && leader.id !== row.id ? [[row, leader] as const] : [];
    }),
  );
}

/**
 * The member whose result the whole team gets: one who was in the team before, or else the one with the best
 * result.
 */
function findLeader(
  members: readonly PlayersPlaysState[],
  team: number | null,
  calculateWinner: CalculateWinner,
): PlayersPlaysState | undefined {
  if (team === null) return undefined;
  const stayed = members.filter(member => member.team === team);
  return findBest(stayed.length > 0 ? stayed : members, calculateWinner);
}

/**
 * Who has the result of somebody who leaves, as the user said, by the id of the result. Null stands for
 * nobody.
 */
export type Heirs = ReadonlyMap<number, PlayerState | null>;

/**
 * The results with their new players. The anonymous player may have several seats and leave some of them:
 * who takes the first results there gets those that the user has spoken of.
 */
export function giveToHeirs(
  results: readonly PlayersPlaysState[],
  heirs: Heirs,
): PlayersPlaysState[] {
  const order = ({ id }: PlayersPlaysState) => (heirs.get(id) ? 0 : heirs.has(id) ? 2 : 1);
  return results
    .toSorted((a, b) => order(a) - order(b))
    .map(result => {
      const player = heirs.get(result.id);
      return player ? { ...result, player } : result;
    });
}

/**
 * The results that would be lost with their players, and everybody who could have the first of them. In a
 * team, new members get the result of those who stayed.
 */
export function findLeaving(
  { players, game }: Pick<PlayState, 'players' | 'game'>,
  lineup: Lineup,
  heirs: Heirs,
): Readonly<{ leaving: readonly PlayersPlaysState[]; candidates: readonly PlayerState[] }> {
  const rows = changeLineup(giveToHeirs(players, heirs), lineup, game.calculateWinner);
  const leaving = players.filter(
    result =>
      hasResult(result) &&
      !heirs.has(result.id) &&
      !(result.player.isAutoma && lineup.useTeams) &&
      !rows.some(row => row.id === result.id || isShared(result, row)),
  );
  const candidates = rows.filter(row =>
    row.id === null
      ? !hasResult(row)
      : // Which of the anonymous players has left?
        !lineup.useTeams && row.player.id === leaving[0]?.player.id && !heirs.has(row.id),
  );
  return {
    leaving,
    candidates: [...new Map(candidates.map(({ player }) => [player.id, player])).values()],
  };
}

/** Whether the team still has the result. */
const isShared = (result: PlayersPlaysState, { team, score, winner }: Draft<PlayersPlaysState>) =>
  team !== null && team === result.team && score === result.score && winner === result.winner;

const hasResult = ({ winner, score }: Draft<PlayersPlaysState>) => winner || score !== null;

type ChangedScore = Readonly<{ player: PlayerState; before: number | null; after: number | null }>;

/**
 * The scores that the change would replace: a team has one score for all, and automas are removed when there
 * are teams. Players whom the user has removed are left out.
 */
export function getChangedScores(
  { players, game }: Pick<PlayState, 'players' | 'game'>,
  lineup: Lineup,
): ChangedScore[] {
  const results = changeLineup(players, lineup, game.calculateWinner);
  return players.flatMap(({ id, player, score }) => {
    const result = results.find(each => each.id === id);
    const isOut = !result && !(player.isAutoma && lineup.useTeams);
    const after = result?.score ?? null;
    return isOut || score === after ? [] : { player, before: score, after };
  });
}

/** Players without points are not the best, even if the lowest score wins. */
function findBest(
  results: readonly PlayersPlaysState[],
  calculateWinner: CalculateWinner,
): PlayersPlaysState | undefined {
  const known = results.filter(hasResult);
  return copyAndSortByScore(known.length > 0 ? known : results, calculateWinner)[0];
}

const noResult = { id: null, score: null, winner: null, startPlayer: null, color: null };
