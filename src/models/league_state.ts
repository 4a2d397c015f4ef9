import { getStringDB } from '#/extensions/date_time';
import { getWinningScore } from '#/extensions/player_metting';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { GameState, StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { joinIds, readDate } from '#/models/stored_values';

export type LeagueState = Readonly<{
  id: number;
  name: string;
  players: readonly PlayerState[];
  location: LocationState | null;
  games: readonly StoredGame[];
  numberOfPlaysByGame: number;
  completed: boolean;
  createdDate: string | null;
  /** How much of the league has been played, 0 to 100; null until computed. */
  percentage: number | null;
}>;

export const LeagueState = {
  fromRepository: (
    row: Stored<LeagueRepository>,
    games: readonly StoredGame[],
    location: LocationState | null,
    players: readonly PlayerState[],
  ): LeagueState => ({
    id: row.id,
    name: row.name,
    players,
    location,
    games,
    numberOfPlaysByGame: row.numberOfPlaysByGame,
    completed: row.completed === 1,
    createdDate: readDate(row.createdDate),
    percentage: null,
  }),

  toRepository: (league: Draft<LeagueState>): LeagueRepository => ({
    id: league.id,
    name: league.name,
    players: joinIds(league.players),
    locationId: league.location?.id ?? null,
    games: joinIds(league.games),
    numberOfPlaysByGame: league.numberOfPlaysByGame,
    completed: Number(league.completed),
    createdDate: league.createdDate && getStringDB(league.createdDate),
  }),

  getSubtitle: (
    texts: BoardGamesLocalizations,
    { createdDate, location }: Pick<LeagueState, 'createdDate' | 'location'>,
  ): string =>
    MettingState.getSubtitle(texts, { initialDate: createdDate, location }, { addYear: true }),

  /** How many plays of a game the league still needs. */
  getPlayToBeCompleted(league: LeagueState, game: GameState, plays: readonly PlayState[]): number {
    const played = plays.filter(
      play => play.leagueId !== null && play.leagueId === league.id && play.game.id === game.id,
    );
    return Math.max(0, league.numberOfPlaysByGame - played.length);
  },

  hasSamePlayers: (league: LeagueState, players: readonly PlayerState[]): boolean =>
    players.length === league.players.length &&
    league.players.every(({ id }) => players.some(player => player.id === id)),

  getShareText(
    texts: BoardGamesLocalizations,
    league: LeagueState,
    standings: readonly PlayerScore[],
    owner: PlayerState | null,
  ): string {
    const winningScore = getWinningScore(standings, owner);
    const message = winningScore === null ? 'share_league_played_msg' : 'share_league_won_msg';
    return shareText(texts, texts.replaceText(message, '%%NAME%%', league.name), winningScore);
  },
};
