/*
 * Holds what the pages of persons and publishers have in common: reading the favourite mark,
 * changing it, and loading the games from BGG. The caller passes shown, which picks the credit
 * from the state, and an action that stores a result, so the same code serves both pages. A change
 * of the mark goes to the database alone and reaches the page through readFavorite, which depends
 * on the Object table.
 */
import type { App } from '#/app/app';
import { askOnce, type Problem, problemOf } from '#/lists/ask_bgg';
import { reading } from '#/lists/reading';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { BoardGameLink } from '#/models/bgg_board_game/board_game_links';
import type { CreditGames } from '#/models/credit_games';
import type { ObjectType } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import { EitherRef } from '#/models/responses/either_ref';
import type { PayloadAction } from '#/store/action';
import type { AppState } from '#/store/app_state';
import { openGame } from '#/ui/game_show/open_game';

/** The person or publisher of the page. */
type Credit = Readonly<{
  objectid: number;
  name: string;
  type: ObjectType;
  /** The games and accessories that BGG names there. */
  links: readonly BoardGameLink[];
}>;

/**
 * Asked anew in each operation, so that it works on the credit in the store at that moment.
 */
type Shown = (state: AppState) => Credit | null;

/** The newest first; a game that BGG knows no year of stands last. */
const toGames = (found: readonly BoardGame[], isWhole: boolean): CreditGames => ({
  items: found
    .map(game => GameState.fromBoardGame(game))
    .toSorted((a, b) => (b.yearPublished ?? 0) - (a.yearPublished ?? 0)),
  isWhole,
});

/** Whether the user has marked them as a favourite. */
export const readFavorite = (
  shown: Shown,
  action: (isFavorite: boolean) => PayloadAction<unknown>,
) =>
  reading(['Object'], async ({ store, repository }: App, show) => {
    const credit = shown(store.getState());
    if (!credit) return;
    const { type, objectid } = credit;
    const row = await repository.objectsService.getObjectByObjectId(type, objectid);
    // A credit without a row counts as not marked.
    show(action(row?.favorite === 1));
  });

export const creditOperations = (
  app: App,
  shown: Shown,
  action: (games: CreditGames) => PayloadAction<unknown>,
) => ({
  /** A publisher may have thousands: they show as they arrive. */
  loadGames: (): Promise<Problem> =>
    askOnce(app, 'games of a credit', async () => {
      const links = shown(app.store.getState())?.links ?? [];
      // Ids that do not become whole numbers, such as NaN, are dropped before the request.
      const ids = links.map(({ objectid }) => Number(objectid)).filter(Number.isSafeInteger);
      // Gathers the parts, so that each dispatch carries all games so far: two parts of 20 show 20
      // games and then 40.
      const arrived: BoardGame[] = [];
      const answer = await app.bgg.getBoardGames(ids, {
        isWhole: true,
        async onGames(games) {
          arrived.push(...games);
          app.store.dispatch(action(toGames(arrived, false)));
        },
      });
      // The games that did arrive stay in the store with isWhole false, which tells the page that
      // the list is incomplete.
      if (EitherRef.hasErrors(answer)) return problemOf(answer.error);
      app.store.dispatch(action(toGames(answer.item, true)));
      return null;
    }),

  // Takes the mark as it is now and stores the opposite, so false makes a favourite. The name goes
  // along because there may be no row yet that has it.
  async toggleFavorite(isFavorite: boolean): Promise<void> {
    const credit = shown(app.store.getState());
    if (!credit) return;
    const { name, type, objectid } = credit;
    await app.repository.objectsService.updateFavoriteObject(name, type, objectid, !isFavorite);
  },

  openGame: (game: GameState) => openGame(app, game),
});
