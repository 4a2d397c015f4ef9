import { sum } from '#/extensions/list';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { InfoGame } from '#/models/info_game';
import { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { blue, deepOrange, green, indigo } from '#/res/hues';
import type { Bubble } from '#/services/images/tiles';
import { getPlayerPositionsByGroups } from '#/statistics/players_plays_state_list';

/** The players of each place in a play, the best first. Every team has a place of its own. */
export function getPlaces(texts: BoardGamesLocalizations, play: PlayState) {
  if (PlayState.isUseTeams(play)) {
    return PlayState.getTeamsSortedByScore(play).map(({ players, score }) => ({
      players,
      names: namesOf(texts, players),
      score,
    }));
  }
  return getPlayerPositionsByGroups(play.players, play.game.calculateWinner).map(group => {
    const players = group.map(({ player }) => player.player);
    const score = sharedScore(group.map(({ player }) => player));
    return { players, names: namesOf(texts, players), score };
  });
}

/** The common score of players who share a place; null if they won with different scores. */
export function sharedScore(group: readonly Readonly<{ score: number | null }>[]): number | null {
  const score = group[0]?.score ?? null;
  return group.every(each => each.score === score) ? score : null;
}

export const namesOf = (texts: BoardGamesLocalizations, players: readonly PlayerState[]): string =>
  players.map(player => PlayerState.getName(texts, player)).join(', ');

/** Totals of the games. */
export function getTotals(texts: BoardGamesLocalizations, games: readonly InfoGame[]): Bubble[] {
  const total = (numbers: readonly number[]) => Math.round(sum(numbers)).toLocaleString(texts.lang);
  const wins = sum(games.map(game => game.playsWin));
  return [
    { caption: texts.text('games'), value: total(games.map(() => 1)), color: indigo[500] },
    {
      caption: texts.text('plays'),
      value: total(games.map(game => game.playsCount)),
      color: blue[500],
    },
    // The plays of everybody have no wins of their own.
    ...(wins > 0 ? [{ caption: texts.text('win'), value: total([wins]), color: green[700] }] : []),
    {
      caption: texts.text('hours'),
      value: total(games.map(game => game.timePlayed / 60)),
      color: deepOrange[700],
    },
  ];
}
