import type { PayloadAction } from '@reduxjs/toolkit';
import { reload } from '#/commons/reload';
import { prepareToSearch } from '#/extensions/string';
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
