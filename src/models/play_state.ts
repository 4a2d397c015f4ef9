/*
 * Builds a play from its stored row and derives its teams, their standings and a text to share.
 * Team numbers count only when each player of the play has one; otherwise the lists made from them
 * are empty. Those numbers are collected first, and the players of a team are then looked up by
 * its number.
 */
import { getHumanDateStringLang, getStringDB } from '#/extensions/date_time';
import { shareText } from '#/extensions/share_text';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { StoredGame } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { recordText } from '#/models/record_text';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { readIds, readTexts } from '#/models/stored_values';
import type { TeamState } from '#/models/team_state';
import { ResData } from '#/res/res_data';
import { copyAndSortByScore } from '#/statistics/players_plays_state_list';

/** One logged play. */
export type PlayState = Readonly<{
  id: number;
  playDate: string;
  game: StoredGame;
  location: LocationState | null;
  notes: string | null;
  online: boolean;
  bggPlayId: number | null;
  /** Minutes. */
  length: number | null;
  incomplete: boolean;
  players: readonly PlayersPlaysState[];
  mettingId: number | null;
  leagueId: number | null;
  campaignId: number | null;
  expansionBggIds: readonly number[];
  /** How many plays the entry stands for. */
  quantity: number;
  tags: readonly string[];
  noInStats: boolean;
}>;

export const PlayState = {
  // The row holds only plain values, so the caller loads the game, the place and the results first
  // and hands them in. A flag is true only when it is stored as 1.
  fromRepository: (
    row: Stored<PlaysRepository>,
    game: StoredGame,
    location: LocationState | null,
    players: readonly PlayersPlaysState[],
  ): PlayState => ({
    id: row.id,
    playDate: getStringDB(row.playDate),
    game,
    location,
    notes: row.notes,
    online: row.online === 1,
    bggPlayId: row.bggPlayId,
    length: row.length,
    incomplete: row.incomplete === 1,
    players,
    mettingId: row.mettingId,
    leagueId: row.leagueId,
    campaignId: row.campaignId,
    expansionBggIds: readIds(row.expansionBggIds),
    quantity: row.quantity,
    tags: readTexts(row.tags),
    noInStats: row.noInStats === 1,
  }),

  // A missing team counts as 0, so teams 1 and null make no play in teams, just as 0 and 1 do not.
  isUseTeams: ({ players }: PlayState): boolean =>
    players.length > 0 && players.every(({ team }) => (team ?? 0) >= 1),

  /** An automa is at the table, but it is no player. */
  countPlayers: ({ players }: Pick<PlayState, 'players'>): number =>
    players.filter(({ player }) => !player.isAutoma).length,

  /** The numbers of the teams; none when the play is not in teams. */
  getTeams: (play: PlayState): number[] => teamNumbers(play, play.players).sort((a, b) => a - b),

  /** All win or lose together, whatever they have scored. */
  isAgainstGame: (play: PlayState): boolean =>
    PlayState.isUseTeams(play) ? PlayState.getTeams(play).length === 1 : play.game.cooperative,

  getPlayersByTeam: ({ players }: PlayState, team: number): PlayersPlaysState[] =>
    players.filter(player => player.team === team),

  // The result of a team is that of its first player in the order of the play. If teammates scored
  // 7 and 1, the team has 7; scores are not added up.
  getTeamsState: (play: PlayState): TeamState[] =>
    PlayState.getTeams(play).map(team => {
      const players = PlayState.getPlayersByTeam(play, team);
      return {
        team,
        players: players.map(({ player }) => player),
        winner: players[0]?.winner ?? null,
        score: players[0]?.score ?? null,
      };
    }),

  /** The numbers of the teams, each at the place of its best player. */
  getTeamsByPosition: (play: PlayState): number[] =>
    teamNumbers(play, copyAndSortByScore(play.players, play.game.calculateWinner)),

  // Ranks teams by their first player's result, while getTeamsByPosition goes by the best player.
  // Both agree as long as teammates share one result.
  getTeamsSortedByScore: (play: PlayState): TeamState[] =>
    copyAndSortByScore(PlayState.getTeamsState(play), play.game.calculateWinner),

  /** All players in one team, from which the user begins to form teams. */
  getTeamsStateForceTeam1: ({ players }: PlayState): TeamState[] => [
    { team: 1, players: players.map(({ player }) => player), winner: false, score: 0 },
  ],

  getShareText(
    texts: BoardGamesLocalizations,
    play: PlayState,
    owner: PlayerState | null,
    addBGGLink: boolean,
  ): string {
    const { game } = play;
    // Without an owner, or when the owner did not play, nothing is found: the text then says
    // "played" and carries no score.
    const result = play.players.find(({ player }) => player.id === owner?.id);
    const players = PlayState.countPlayers(play);
    const won = result?.winner ?? false;
    const message = texts.replaceSomeText(won ? 'share_won_msg' : 'share_played_msg', {
      '%%DATE%%': getHumanDateStringLang(texts, play.playDate, { useToday: false, addYear: false }),
      '%%GAME%%': game.name,
    });
    // An automa is not counted, so a game of one person against it mentions no other players.
    const company =
      players > 1 ? ` ${texts.replaceText('share_player_msg', '%%PLAYERS%%', players)}` : '';
    // The score is passed on only for a win; after a defeat it is null.
    const text = shareText(texts, message + company, won ? (result?.score ?? null) : null);
    return addBGGLink && game.bggId ? `${text} ${ResData.bggGamePage}${game.bggId}` : text;
  },

  toString: recordText,
};

/**
 * A Set keeps the order in which numbers first appear, so the order of the given players decides
 * that of the teams: 3, 2, 1, 1 becomes [3, 2, 1]. The test looks at the whole play, whatever list
 * is given.
 */
const teamNumbers = (play: PlayState, players: readonly PlayersPlaysState[]): number[] =>
  PlayState.isUseTeams(play) ? [...new Set(players.map(({ team }) => team ?? 0))] : [];
