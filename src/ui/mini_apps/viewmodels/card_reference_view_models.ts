/*
 * Supplies the cards of two games and finds one by the text that the user typed. For each game,
 * the read loads the list and dispatches it into the store, from where select hands it to the
 * page. The page passes those cards back to find, which gives null when none fits.
 */
import type { App } from '#/app/app';
import { getFestForOdinCardList, getGrandAustriaHotelCardList } from '#/lists/mini_apps';
import { reading } from '#/lists/reading';
import type { FestForOdinCard } from '#/models/miniapps/fest_for_odin_card';
import type { GrandAustriaHotelCard } from '#/models/miniapps/grand_austria_hotel_card';
import type { AppState } from '#/store/app_state';
import { LoadFestForOdinCardsAction, LoadGranAustriaHotelCardsAction } from '#/store/mini_apps';

export const FestForOdinCardsViewModel = {
  select: ({ miniApps }: AppState) => ({ cards: miniApps.festForOdinCards }),
  reads: [
    reading([], async (app: App, show) => {
      show(LoadFestForOdinCardsAction(await getFestForOdinCardList(app)));
    }),
  ],
  operations: () => ({
    /** Cards have letters in their numbers, which nobody types in capitals. */
    find: (cards: readonly FestForOdinCard[], text: string) =>
      cards.find(({ number }) => number.toUpperCase() === text.toUpperCase()) ?? null,
  }),
};

export const AustriaHotelCardsViewModel = {
  select: ({ miniApps }: AppState) => ({ cards: miniApps.grandAustriaHotelCards }),
  reads: [
    reading([], async (app: App, show) => {
      show(LoadGranAustriaHotelCardsAction(await getGrandAustriaHotelCardList(app)));
    }),
  ],
  // The text must consist of digits before it is converted, because Number is more generous than a
  // card number: an empty text would become 0 and "1e1" would become 10.
  operations: () => ({
    /** "007" is card 7. */
    find: (cards: readonly GrandAustriaHotelCard[], text: string) =>
      cards.find(({ id }) => /^\d+$/.test(text) && id === Number(text)) ?? null,
  }),
};
