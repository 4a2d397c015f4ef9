import type { PlayerState } from '#/models/player_state';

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
