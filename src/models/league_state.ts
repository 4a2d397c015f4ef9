import { getStringDB } from '#/extensions/date_time';
import { sum } from '#/extensions/list';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { GameState, StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import { MettingState } from '#/models/metting_state';
import type { PlayerScore } from '#/models/player_score';
import type { PlayerState } from '#/models/player_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { joinIds, readDate } from '#/models/stored_values';
import { getWinningScore } from '#/statistics/player_metting';

export type LeagueState = Readonly<{
  id: number;
  name: string;
  players: readonly PlayerState[];
  location: LocationState | null;
  games: readonly StoredGame[];
  numberOfPlaysByGame: number;
  /** The user has ended it. That alone is stored: whether all is played follows from the plays. */
  ended: boolean;
  /** It was ended, or all is played. */
  completed: boolean;
  createdDate: string | null;
  /** How often each game has been played there, by its id. */
  played: Readonly<Record<number, number>>;
  /** How much of it has been played. Games that are played more often than asked give more than 100. */
  percentage: number;
}>;

/** Results that follow from the plays of the league. */
type Progress = Pick<LeagueState, 'completed' | 'played' | 'percentage'>;

export const LeagueState = {
  fromRepository: (
    row: Stored<LeagueRepository>,
    games: readonly StoredGame[],
    location: LocationState | null,
    players: readonly PlayerState[],
    played: LeagueState['played'] = {},
  ): LeagueState => {
    const ended = row.completed === 1;
    const league = {
      id: row.id,
      name: row.name,
      players,
      location,
      games,
      numberOfPlaysByGame: row.numberOfPlaysByGame,
      ended,
      createdDate: readDate(row.createdDate),
      played,
    };
    const asked = row.numberOfPlaysByGame * games.length;
    const percentage = asked > 0 ? Math.trunc((sum(Object.values(played)) * 100) / asked) : 0;
    return { ...league, percentage, completed: ended || LeagueState.isPlayed(league) };
  },

  toRepository: (league: Omit<Draft<LeagueState>, keyof Progress>): LeagueRepository => ({
    id: league.id,
    name: league.name,
    players: joinIds(league.players),
    locationId: league.location?.id ?? null,
    games: joinIds(league.games),
    numberOfPlaysByGame: league.numberOfPlaysByGame,
    completed: Number(league.ended),
    createdDate: league.createdDate && getStringDB(league.createdDate),
  }),

  getSubtitle: (
    texts: BoardGamesLocalizations,
    { createdDate, location }: Pick<LeagueState, 'createdDate' | 'location'>,
  ): string =>
    MettingState.getSubtitle(texts, { initialDate: createdDate, location }, { addYear: true }),

  /** How many plays of a game the league still needs. */
  getPlayToBeCompleted: (
    league: Pick<LeagueState, 'numberOfPlaysByGame' | 'played'>,
    game: GameState,
  ): number => Math.max(0, league.numberOfPlaysByGame - LeagueState.getPlayed(league, game)),

  /** How often the league has played a game. */
  getPlayed: ({ played }: Pick<LeagueState, 'played'>, { id }: GameState): number =>
    played[id ?? 0] ?? 0,

  /** Whether every game has all of its plays: more plays of one do not make up for another. */
  isPlayed: (league: Pick<LeagueState, 'games' | 'numberOfPlaysByGame' | 'played'>): boolean =>
    league.games.length > 0 &&
    league.games.every(game => LeagueState.getPlayToBeCompleted(league, game) === 0),

  /** The games that still need plays, in the order of the league. */
  getOpenGames: (league: LeagueState): readonly StoredGame[] =>
    league.completed
      ? []
      : league.games.filter(game => LeagueState.getPlayToBeCompleted(league, game) > 0),

  /** The leagues that need a play of the game. */
  findOpen: (leagues: readonly LeagueState[], game: StoredGame): LeagueState[] =>
    leagues.filter(league => LeagueState.getOpenGames(league).some(({ id }) => id === game.id)),

  hasSamePlayers: (league: LeagueState, players: readonly PlayerState[]): boolean =>
    players.length === league.players.length &&
    league.players.every(({ id }) => players.some(player => player.id === id)),

  getShareText(
    texts: BoardGamesLocalizations,
    league: LeagueState,
    standings: readonly PlayerScore[],
    owner: PlayerState | null,
  ): string {
    // Until the last play, somebody else may still win.
    const winningScore = league.completed ? getWinningScore(standings, owner) : null;
    const message = winningScore === null ? 'share_league_played_msg' : 'share_league_won_msg';
    return shareText(texts, texts.replaceText(message, '%%NAME%%', league.name), winningScore);
  },
};
