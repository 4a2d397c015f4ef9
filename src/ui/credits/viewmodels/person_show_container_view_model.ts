/*
 * Feeds the page of one credited person from the currentPerson part of the store. Two reads fill
 * it: one for the favourite mark, one for the games of the user's collection, while the operations
 * come from the shared credit helpers. Those helpers reach the person through one selector, so
 * both work with the same shape.
 */
import type { App } from '#/app/app';
import { byTitle } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { linkedThings } from '#/models/bgg_board_game/board_game_links';
import { GameState } from '#/models/game_state';
import type { AppState } from '#/store/app_state';
import {
  LoadPersonFavoriteAction,
  LoadPersonGamesAction,
  LoadPersonMyGamesAction,
} from '#/store/current_person';
import { creditOperations, readFavorite } from '#/ui/credits/viewmodels/credit_page';

/**
 * Yields a falsy value until both the person and the object type are in the store. The spread
 * comes first, so that type and links replace what the person carries under those names.
 */
const shown = ({ currentPerson: { person, objectType } }: AppState) =>
  person && objectType && { ...person, type: objectType, links: linkedThings(person.links) };

/** The games of the collection that they had a part in. */
const readMyGames = reading(['BoardGame'], async ({ store, repository }: App, show) => {
  const { person } = store.getState().currentPerson;
  if (!person) return;
  const rows = await repository.gamesService.getGamesByPerson(person.name);
  // "Ann Lee" is found in "Ann Leeds", too.
  const has = (names: string | null) => names?.split(', ').includes(person.name);
  // A null list of names gives undefined and so counts as no match; a match in either column is
  // enough.
  const games = rows.filter(({ designers, artists }) => has(designers) || has(artists));
  show(LoadPersonMyGamesAction(games.map(GameState.fromRepository).sort(byTitle)));
});

/** The page of a designer or an artist. */
export const PersonShowContainerViewModel = {
  select: ({ currentPerson }: AppState) => currentPerson,
  reads: [readFavorite(shown, LoadPersonFavoriteAction), readMyGames],
  operations: (app: App) => creditOperations(app, shown, LoadPersonGamesAction),
};
