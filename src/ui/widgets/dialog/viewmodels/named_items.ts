import type { PlayersSort } from '#/models/enumerations';
import type { PlayerState } from '#/models/player_state';

type Named = Readonly<{ name: string }>;

/** The order in which the database gives names. */
export const byName = (a: Named, b: Named): number =>
  Number(a.name > b.name) - Number(a.name < b.name);

/** Of those who have played equally often, the first by name. */
export const playerOrders = {
  NAME: byName,
  COUNT_PLAYS: (a, b) => (b.countPlays ?? 0) - (a.countPlays ?? 0) || byName(a, b),
} satisfies Record<PlayersSort, (a: PlayerState, b: PlayerState) => number>;
