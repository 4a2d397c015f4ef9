import * as v from 'valibot';
import { parseISO, time000 } from '#/extensions/date_time';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { LogsModule } from '#/platform/logs_module';

/** A play as it travels to another phone in a scanned code. */
export type QRCode = Readonly<{
  playDate: string;
  gameBggId: number;
  location: string | null;
  online: boolean;
  length: number | null;
  incomplete: boolean | null;
  players: readonly QRCodePlayer[];
  quantity: number | null;
  /** The BGG account that gets the play from the phone which shows the code. */
  account?: string | null;
}>;

export type QRCodePlayer = Readonly<{
  name: string;
  bggUsername: string | null;
  score: number | null;
  winner: boolean | null;
  startPlayer: boolean | null;
  seatOrder: number | null;
  color: string | null;
}>;

/** A player of a received play, and who that is on this phone. */
export type InfoPlayerSharePlay = Readonly<{
  qrPlayer: QRCodePlayer;
  player: PlayerState | null;
}>;

const integer = v.pipe(v.number(), v.safeInteger());
const optional = <T extends v.GenericSchema>(schema: T) => v.nullish(schema, null);

/** Nobody plays a game more often, or for more minutes. A code that says so would spoil all totals. */
const MOST = 100_000;

const credible = v.pipe(
  integer,
  v.transform(number => (number > MOST ? null : number)),
);

const scannedPlay = v.object({
  playDate: v.pipe(v.string(), v.transform(parseISO)),
  /** A game that was entered by hand has none, and could be anything on another phone. */
  gameBggId: v.pipe(integer, v.minValue(1)),
  location: optional(v.string()),
  online: v.boolean(),
  length: optional(credible),
  incomplete: optional(v.boolean()),
  players: v.array(
    v.object({
      name: v.string(),
      bggUsername: optional(v.string()),
      score: optional(integer),
      winner: optional(v.boolean()),
      startPlayer: optional(v.boolean()),
      seatOrder: optional(integer),
      color: optional(v.string()),
    }),
  ),
  quantity: optional(credible),
  account: optional(v.string()),
});

export const QRCode = {
  /** null for a play of a game that BGG does not know, for the other phone could not find it. */
  fromPlayState(play: PlayState, account: string | null = null): QRCode | null {
    if (!GameState.hasBggId(play.game)) return null;
    return {
      playDate: play.playDate,
      gameBggId: play.game.bggId,
      location: play.location?.name ?? null,
      online: play.online,
      length: play.length,
      incomplete: play.incomplete,
      players: play.players.map(({ player, score, winner, startPlayer, seatOrder, color }) => ({
        name: PlayerState.getSharedName(player),
        bggUsername: player.bggUsername,
        score,
        winner,
        startPlayer,
        seatOrder,
        color,
      })),
      quantity: play.quantity,
      account,
    };
  },

  /** A play of somebody else on BGG. */
  fromPlayRef: (play: PlayRef): QRCode => ({
    playDate: time000(play.date),
    gameBggId: play.gameId,
    location: play.location || null,
    online: false,
    length: play.length,
    incomplete: play.incomplete === 1,
    players: play.players.map((player, seatOrder) => ({
      name: player.name,
      bggUsername: player.username,
      score: player.score,
      winner: player.win,
      startPlayer: player.startPosition === 1,
      seatOrder,
      color: player.color,
    })),
    quantity: play.quantity,
  }),

  toJsonString: (code: QRCode): string => JSON.stringify(code),

  /** The play of a scanned text; null when it is none. */
  toQRCode(text: string): QRCode | null {
    try {
      return v.parse(scannedPlay, JSON.parse(text));
    } catch {
      // Any code can be scanned, and the error's own text quotes it.
      LogsModule.logErrorToDataBase(new Error('The scanned code is no play'));
      return null;
    }
  },
};
