/*
 * Works out how far a league has come, whether a group of players is the one of the league, and
 * the text with which its result is shared. The functions only read what they are given, so the
 * caller has to pass current plays and standings.
 */
import { getWinningScore } from '#/extensions/player_metting';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { GameState } from '#/models/game_state';
import type { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';

/** How many plays of a game the league still needs. */
export function getPlayToBeCompleted(
  league: LeagueState,
  game: GameState,
  plays: readonly PlayState[],
): number {
  // Without the null check, a league whose id is null would claim the plays that belong to no
  // league.
  const played = plays.filter(
    play => play.leagueId !== null && play.leagueId === league.id && play.game.id === game.id,
  );
  // Further plays do not make the number negative: with 3 wanted and 5 found, 0 are left.
  return Math.max(0, league.numberOfPlaysByGame - played.length);
}

/**
 * The order does not matter. Equal lengths rule out additional players, which holds as long as no
 * id stands twice in the league.
 */
export const hasSamePlayers = (league: LeagueState, players: readonly PlayerState[]): boolean =>
  players.length === league.players.length &&
  league.players.every(({ id }) => players.some(player => player.id === id));

export function getShareText(
  texts: BoardGamesLocalizations,
  league: LeagueState,
  standings: readonly PlayerScore[],
  owner: PlayerState | null,
): string {
  // Null means that there is no win to tell. It chooses the message here and goes on to shareText,
  // whereas a score of 0 would still count as a win.
  const winningScore = getWinningScore(standings, owner);
  const message = winningScore === null ? 'share_league_played_msg' : 'share_league_won_msg';
  return shareText(texts, texts.replaceText(message, '%%NAME%%', league.name), winningScore);
}
