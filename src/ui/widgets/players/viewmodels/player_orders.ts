import { byName } from '#/extensions/list';
import type { PlayersSort } from '#/models/enumerations';
import type { PlayerState } from '#/models/player_state';

/** Of those who have played equally often, the first by name. */
export const playerOrders = {
  NAME: byName,
  COUNT_PLAYS: (a, b) => (b.countPlays ?? 0) - (a.countPlays ?? 0) || byName(a, b),
} satisfies Record<PlayersSort, (a: PlayerState, b: PlayerState) => number>;
