import { PlayerState } from '#/models/player_state';
import type { InfoPlayerSharePlay, QRCodePlayer } from '#/models/qr_code';
import { isSameUser } from '#/models/same_user';

/**
 * Finds the local player for each received one; without a match, the player is new. `players` may list
 * somebody again under a former name: the first entry has the present name.
 */
export function matchPlayers(
  received: readonly QRCodePlayer[],
  players: readonly PlayerState[],
): InfoPlayerSharePlay[] {
  const seated = new Set<number>();
  const find = (isMatch: (player: PlayerState) => boolean): PlayerState | null => {
    const found = players.find(player => !seated.has(player.id) && isMatch(player));
    // A player is seated only once, but there may be several anonymous ones.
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
