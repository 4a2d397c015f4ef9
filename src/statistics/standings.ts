import { dequal } from 'dequal';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { CampaignState } from '#/models/campaign_state';
import { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import type { TeamState } from '#/models/team_state';
import { getPlayerPositions } from '#/statistics/players_plays_state_list';

/** A player, or a whole team, for which its best player stands. */
export type Contender = Readonly<{ result: PlayersPlaysState; team: TeamState | null }>;

/** How one of them did. */
export type Standing = Contender &
  Readonly<{
    /**
     * Tells the players or teams of one play apart. It stays the same when another member stands for the
     * team.
     */
    key: string;
    place: number;
    /** How many players of the same name sit before this one, such as other anonymous players. */
    namesakes: number;
  }>;

/** The best first. */
export function getStandings(play: PlayState): Standing[] {
  const standings = getPlayerPositions(play.players, play.game.calculateWinner).map(
    ({ player, position }) => ({
      key: `player ${player.id}`,
      place: position,
      namesakes: countNamesakes(play.players, player),
      result: player,
      team: null,
    }),
  );
  if (!PlayState.isUseTeams(play)) return standings;
  const teams = new Map(PlayState.getTeamsState(play).map(team => [team.team, team]));
  return PlayState.getTeamsByPosition(play).flatMap(number => {
    const best = standings.find(({ result }) => result.team === number);
    return best
      ? { ...best, key: `team ${number}`, team: teams.get(number) ?? null, namesakes: 0 }
      : [];
  });
}

function countNamesakes(players: readonly PlayersPlaysState[], result: PlayersPlaysState): number {
  const name = PlayerState.getSharedName(result.player);
  return players
    .slice(0, players.indexOf(result))
    .filter(({ player }) => PlayerState.getSharedName(player) === name).length;
}

/** Sorted by points alone: marked winners do not come first. */
export const getStandingsByPoints = (play: PlayState): Standing[] =>
  getStandings({ ...play, players: play.players.map(result => ({ ...result, winner: null })) });

/** All rivals have points, and nobody has said yet who has won, or that nobody has. */
export const isWinnerUnknown = (play: PlayState): boolean =>
  hasNoWinner(play) && play.players.some(({ winner }) => winner === null);

const hasNoWinner = (play: PlayState) =>
  hasRivals(play) && isScored(play) && getWinners(play).length === 0;

/** Points tell nothing of who has won against the game. */
const hasRivals = (play: PlayState) =>
  !PlayState.isAgainstGame(play) && getStandings(play).length > 1;

const isScored = ({ players }: PlayState) => players.every(({ score }) => score !== null);
const keysOf = (standings: readonly Standing[]) => standings.map(({ key }) => key).sort();
const getWinners = (play: PlayState) =>
  keysOf(getStandings(play).filter(({ result }) => result.winner));
/** The best by points. Players without points do not count. */
const getBest = (play: PlayState) => {
  const players = play.players.filter(({ score }) => score !== null);
  return keysOf(getStandingsByPoints({ ...play, players }).filter(({ place }) => place === 1));
};

/**
 * Whether it is open who has won, after points were entered or corrected: either nobody is marked as the
 * winner yet, or the marked winners had the best points before and no longer do, or no longer alone. A winner
 * who was marked before there were points, or against them, stays: that was the user's decision.
 */
export function isWinnerOpen(before: PlayState, after: PlayState): boolean {
  const scoreOf = new Map(before.players.map(({ id, score }) => [id, score]));
  if (after.players.every(({ id, score }) => scoreOf.get(id) === score)) return false;
  if (hasNoWinner(after)) return !hasNoWinner(before) || isWinnerUnknown(before);
  const [formerWinners, winners] = [getWinners(before), getWinners(after)];
  const [formerBest, best] = [getBest(before), getBest(after)];
  const haveWonByPoints =
    formerWinners.length > 0 && formerWinners.every(key => formerBest.includes(key));
  return (
    hasRivals(after) &&
    isScored(after) &&
    haveWonByPoints &&
    dequal(winners, formerWinners) &&
    !dequal(best, formerBest) &&
    !dequal(best, winners)
  );
}

/** The only winner was unmarked. That nobody has won is another answer. */
export const isWinnerTakenBack = (before: PlayState, after: PlayState): boolean =>
  hasNoWinner(after) && getWinners(before).length > 0;

/** As they sit around the table. */
export function getStandingsBySeat(play: PlayState): Standing[] {
  const seatOf = ({ result, team }: Standing) => team?.team ?? play.players.indexOf(result);
  return getStandings(play).sort((a, b) => seatOf(a) - seatOf(b));
}

export const getName = (texts: BoardGamesLocalizations, { result, team }: Contender): string =>
  team
    ? texts.replaceText('team_number', '%%NUMBER%%', team.team)
    : noInfoIfIsEmpty(texts, PlayerState.getName(texts, result.player));

/** For those who don't see the avatars: "Ana", and "Ana 2" for another Ana at the table. */
export function getSpokenName(texts: BoardGamesLocalizations, standing: Standing): string {
  const name = getName(texts, standing);
  return standing.namesakes === 0 ? name : `${name} ${standing.namesakes + 1}`;
}

/** Before anybody has points or has won, there are no places: everybody would be first. */
export const hasResults = ({ players }: Pick<PlayState | CampaignState, 'players'>): boolean =>
  players.some(({ winner, score }) => winner || score !== null);

/** The changes between two states of a play that call for a reaction, such as confetti. */
export function getNews(before: PlayState, after: PlayState) {
  const news = after.players.filter(({ id, winner, score }) => {
    const old = before.players.find(each => each.id === id);
    return (winner && !old?.winner) || ((score ?? 0) > 0 && score !== old?.score);
  });
  const hasWon = ({ players }: PlayState) => players.some(each => each.player.me && each.winner);
  return {
    isEntered: news.length > 0,
    ownerWon: !PlayState.isUseTeams(after) && hasWon(after) && !hasWon(before),
  };
}
