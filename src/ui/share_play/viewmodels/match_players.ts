import { PlayerState } from '#/models/player_state';
import type { InfoPlayerSharePlay, QRCodePlayer } from '#/models/qr_code';

/** Who somebody on another phone most likely is here; without a player they are new. */
export const matchPlayers = (
  received: readonly QRCodePlayer[],
  players: readonly PlayerState[],
): InfoPlayerSharePlay[] =>
  received.map(qrPlayer => ({
    qrPlayer,
    player:
      players.find(player => hasSameAccount(qrPlayer, player)) ??
      players.find(player => hasSameName(qrPlayer, player)) ??
      null,
  }));

const hasSameAccount = ({ bggUsername }: QRCodePlayer, player: PlayerState): boolean =>
  Boolean(bggUsername) && bggUsername === player.bggUsername;

/** Two of one name are told apart by their BGG accounts. */
const hasSameName = ({ name, bggUsername }: QRCodePlayer, player: PlayerState): boolean =>
  name !== '' &&
  name.toLowerCase() === PlayerState.getSharedName(player).toLowerCase() &&
  !(bggUsername && player.bggUsername);
