import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { recordText } from '#/models/record_text';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Draft, Stored } from '#/models/repository/record';

export type PlayerState = Readonly<{
  id: number;
  name: string;
  /** ARGB hex. */
  color: string | null;
  /** The owner of the device. */
  me: boolean;
  /** The name of a file in the pictures folder. */
  image: string | null;
  bggUsername: string | null;
  isAnonymous: boolean;
  isAutoma: boolean;
  countPlays: number | null;
  winner: boolean | null;
}>;

/** Outside this device. BGG also has players without a name. */
export const anonymousName = 'Anonymous player';

export const PlayerState = {
  fromRepository: (row: Stored<PlayerRepository>): PlayerState => ({
    ...row,
    // Old logs have an empty text for no photo.
    image: row.image || null,
    me: row.me === 1,
    isAnonymous: row.isAnonymous === 1,
    isAutoma: row.isAutoma === 1,
    countPlays: null,
    winner: null,
  }),

  toRepository: (player: Draft<PlayerState>): PlayerRepository => ({
    id: player.id,
    name: player.name,
    color: player.color,
    me: Number(player.me),
    image: player.image,
    bggUsername: player.bggUsername,
    isAnonymous: Number(player.isAnonymous),
    isAutoma: Number(player.isAutoma),
  }),

  getName(texts: BoardGamesLocalizations, player: PlayerState): string {
    if (player.isAnonymous) return texts.text('anonymous_player');
    return player.isAutoma ? texts.text('automa') : player.name;
  },

  /** The name outside this device. It tells the two special players in every language. */
  getSharedName(player: PlayerState): string {
    if (player.isAnonymous) return anonymousName;
    return player.isAutoma ? 'Automa' : player.name;
  },

  toString: recordText,
};
