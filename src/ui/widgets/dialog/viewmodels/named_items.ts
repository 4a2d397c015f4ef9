import type { PayloadAction } from '@reduxjs/toolkit';
import { prepareToSearch } from '#/extensions/string';
import { reload } from '#/lists/reload';
import type { PlayersSort } from '#/models/enumerations';
import type { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';

type Named = Readonly<{ name: string }>;

/** Those whose name has the text in it, whatever the capitals and accents. */
export function filterByName<Item extends Named>(items: readonly Item[], text: string): Item[] {
  const searched = prepareToSearch(text);
  return items.filter(({ name }) => prepareToSearch(name).includes(searched));
}

/** The order in which the database gives names. */
export const byName = (a: Named, b: Named): number =>
  Number(a.name > b.name) - Number(a.name < b.name);

/** Of those who have played equally often, the first by name. */
export const playerOrders = {
  NAME: byName,
  COUNT_PLAYS: (a, b) => (b.countPlays ?? 0) - (a.countPlays ?? 0) || byName(a, b),
} satisfies Record<PlayersSort, (a: PlayerState, b: PlayerState) => number>;

type Source<Item> = Readonly<{
  read: () => Promise<readonly Item[]>;
  select: (state: AppState) => readonly Item[];
  loaded: (items: readonly Item[]) => PayloadAction<unknown>;
  filtered: (items: readonly Item[]) => PayloadAction<unknown>;
}>;

/** Reads what a dialog offers, and narrows it down to what the user types. */
export const namedItems = <Item extends Named>(
  services: Services,
  { read, select, loaded, filtered }: Source<Item>,
) => ({
  load: () => reload(services, read, loaded),
  filter(text: string): void {
    const { store } = services;
    store.dispatch(filtered(filterByName(select(store.getState()), text)));
  },
});
