/*
 * Converts a player's result between its stored row and the form the app works with. The row knows
 * its player and its play only by id: reading needs the player already loaded, and writing needs
 * the id of the play, which the result itself does not hold.
 */
import type { PlayerState } from '#/models/player_state';
import type { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import type { Draft, Stored } from '#/models/repository/record';

/** One player's result in one play. */
export type PlayersPlaysState = Readonly<{
  id: number;
  player: PlayerState;
  score: number | null;
  winner: boolean | null;
  startPlayer: boolean | null;
  seatOrder: number | null;
  /** The colour played, by its name: free text. */
  color: string | null;
  /** From 1; a play is played in teams when every player has one. */
  team: number | null;
}>;

/**
 * Null stays null, so "not known" is kept apart from "no". Of the numbers, only 1 is true.
 */
const readFlag = (stored: number | null): boolean | null => (stored === null ? null : stored === 1);
/**
 * The reverse: true becomes 1, false 0, and null is stored as null.
 */
const writeFlag = (flag: boolean | null): number | null => (flag === null ? null : Number(flag));

export const PlayersPlaysState = {
  fromRepository: (
    row: Stored<PlayersPlaysRepository>,
    player: PlayerState,
  ): PlayersPlaysState => ({
    id: row.id,
    player,
    score: row.score,
    winner: readFlag(row.winner),
    startPlayer: readFlag(row.startPlayer),
    seatOrder: row.seatOrder,
    color: row.color,
    team: row.team,
  }),

  toRepository: (result: Draft<PlayersPlaysState>, playId: number): PlayersPlaysRepository => ({
    id: result.id,
    playId,
    playerId: result.player.id,
    score: result.score,
    winner: writeFlag(result.winner),
    startPlayer: writeFlag(result.startPlayer),
    seatOrder: result.seatOrder,
    color: result.color,
    team: result.team,
  }),
};
