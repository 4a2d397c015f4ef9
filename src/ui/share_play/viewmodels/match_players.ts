import { PlayerState } from '#/models/player_state';
import type { InfoPlayerSharePlay, QRCodePlayer } from '#/models/qr_code';
import { isSameUser } from '#/models/same_user';

/**
 * Who somebody on another phone most likely is here; without a player they are new. `players` may have
 * somebody again under another name: the first is the one of today.
 */
export function matchPlayers(
  received: readonly QRCodePlayer[],
  players: readonly PlayerState[],
): InfoPlayerSharePlay[] {
  const seated = new Set<number>();
  const find = (isMatch: (player: PlayerState) => boolean): PlayerState | null => {
    const found = players.find(player => !seated.has(player.id) && isMatch(player));
    // Nobody sits at a table twice, but there may be several whom nobody knows.
    if (found && !found.isAnonymous && !found.isAutoma) seated.add(found.id);
    return players.find(({ id }) => id === found?.id) ?? null;
  };
  // An account is certain, a name is not: so these come first.
  const byAccount = received.map(({ bggUsername }) =>
    find(player => isSameUser(player.bggUsername, bggUsername)),
  );
  return received.map((qrPlayer, index) => ({
    qrPlayer,
    player: byAccount[index] ?? find(player => hasSameName(qrPlayer, player)),
  }));
}

/** Two of one name are told apart by their BGG accounts. */
const hasSameName = ({ name, bggUsername }: QRCodePlayer, player: PlayerState): boolean =>
  name !== '' &&
  name.toLowerCase() === PlayerState.getSharedName(player).toLowerCase() &&
  !(bggUsername && player.bggUsername);
