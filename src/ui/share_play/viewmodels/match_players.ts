import { PlayerState } from '#/models/player_state';
import type { InfoPlayerSharePlay, QRCodePlayer } from '#/models/qr_code';

/** Who somebody on another phone most likely is here; without a player they are new. */
export const matchPlayers = (
  received: readonly QRCodePlayer[],
  players: readonly PlayerState[],
): InfoPlayerSharePlay[] =>
  received.map(qrPlayer => ({
    qrPlayer,
    player: players.find(player => isSame(qrPlayer, player)) ?? null,
  }));

function isSame({ name, bggUsername }: QRCodePlayer, player: PlayerState): boolean {
  const hasSameName =
    name !== '' && name.toLowerCase() === PlayerState.getSharedName(player).toLowerCase();
  return hasSameName || (Boolean(bggUsername) && bggUsername === player.bggUsername);
}
