/*
 * Keeps the ranking as a list of BGG ids and joins it with the games known for them whenever it is
 * shown. Edits change only the ids, through the functions of the slots module, and the games
 * arrive separately: from the log through readGames, from BGG through loadMissingGames(), or from
 * the user's choice. A place can thus have an id before it has a game. create() draws the places
 * shown and opens the result in the gallery.
 */
import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import type { Problem } from '#/lists/ask_bgg';
import { reading } from '#/lists/reading';
import { type BggGame, GameState } from '#/models/game_state';
import type { AppState } from '#/store/app_state';
import {
  type ImageRankingState,
  LoadBoardGameIdsImageRankingAction,
  LoadBoardGamesImageRankingAction,
  LoadCaptionImageRankingAction,
  LoadGridSizeImageRankingAction,
  LoadShowNumberImageRankingAction,
  LoadTitleImageRankingAction,
} from '#/store/image_ranking';
import {
  getSlots,
  insertGame,
  moveGame,
  putGame,
  removeGame,
  type Slots,
} from '#/ui/image_ranking/viewmodels/slots';

/**
 * All ids that are stored, including those beyond the current grid, so their games are at hand
 * when the user switches to a larger one.
 */
const getChosen = ({ boardGameIds }: ImageRankingState) => boardGameIds.filter(id => id !== null);

/** Games that were chosen stand in the log, even where they do not show. */
const readGames = reading(
  ['BoardGame'],
  async ({ store, repository }: App, show) => {
    const ids = getChosen(store.getState().imageRanking);
    const rows = await repository.gamesService.getGamesByBGGIds(ids);
    show(LoadBoardGamesImageRankingAction(rows.map(GameState.fromRepository)));
  },
  ({ imageRanking }) => [imageRanking.boardGameIds],
);

/** The picture of the user's best games. */
export const ImageRankingShowContainerViewModel = {
  select: ({ imageRanking }: AppState) => {
    const { boardGameIds, gamesState, gridSize } = imageRanking;
    // The check for null keeps a free place from being matched with any game.
    const find = (id: number | null) => gamesState.find(({ bggId }) => id !== null && bggId === id);
    // A grid size of 3 gives 9 places and 4 gives 16. A place whose game is not known yet keeps
    // its id and gets null as its game.
    const slots = getSlots(boardGameIds, gridSize ** 2).map(id => ({ id, game: find(id) ?? null }));
    return { ...imageRanking, slots };
  },

  reads: [readGames],

  operations(app: App) {
    const { store, repository, bgg, images, navigator } = app;
    const ranking = () => store.getState().imageRanking;
    const shown = () => ImageRankingShowContainerViewModel.select(store.getState()).slots;

    // Every edit of the ids passes through here. It hands over the whole stored list together with
    // the number of places shown, so that an edit can leave the ids beyond them alone.
    const change = (edit: (slots: Slots, count: number) => Slots) => {
      const { boardGameIds, gridSize } = ranking();
      store.dispatch(LoadBoardGameIdsImageRankingAction(edit(boardGameIds, gridSize ** 2)));
    };

    const add = (game: BggGame, edit: Parameters<typeof change>[0]) => {
      // The game goes in before its id. In the opposite order the place would for a moment have an
      // id without a game, and would pass for one that still has to be loaded.
      store.dispatch(LoadBoardGamesImageRankingAction([game]));
      change(edit);
    };

    return {
      /** Asks BGG for the games that the log no longer has. */
      async loadMissingGames(): Promise<Problem> {
        // Only places shown are asked for, and free ones are skipped.
        const ids = shown().flatMap(({ id, game }) => (id !== null && !game ? id : []));
        // A game without an entry in the state may still stand in the log, if readGames has not
        // delivered it yet. Such games are not fetched from BGG, and they are not dispatched here
        // either, since that is the task of readGames.
        const rows = await repository.gamesService.getGamesByBGGIds(ids);
        const missing = ids.filter(id => !rows.some(({ bggId }) => bggId === id));
        const found = await bgg.getBoardGamesUsingCacheIfPossible(missing);
        const games = found.map(game => GameState.fromBoardGame(game));
        store.dispatch(LoadBoardGamesImageRankingAction(games));
        // The set counts an id once even if it stands in two places. For 3 and 5 missing and one
        // game found, 2 > 1 reports the problem; the games that did arrive have been stored by
        // then.
        return new Set(missing).size > games.length ? 'bgg_no_answer' : null;
      },

      /** In place of what is there, if anything. */
      put: (place: number, game: BggGame) =>
        add(game, (slots, count) => putGame(slots, count, place, game.bggId)),
      insert: (place: number, game: BggGame) =>
        add(game, (slots, count) => insertGame(slots, count, place, game.bggId)),
      // Without a game, putGame() writes null: the place becomes free and the others stay put,
      // whereas remove() closes the gap.
      clear: (place: number) => change((slots, count) => putGame(slots, count, place)),
      remove: (place: number) => change((slots, count) => removeGame(slots, count, place)),
      move: (from: number, to: number) =>
        change((slots, count) => moveGame(slots, count, from, to)),

      setTitle: (title: string) => void store.dispatch(LoadTitleImageRankingAction(title)),
      setCaption: (caption: string) => void store.dispatch(LoadCaptionImageRankingAction(caption)),
      setGridSize: (size: number) => void store.dispatch(LoadGridSizeImageRankingAction(size)),
      setShowNumber: (value: boolean) =>
        void store.dispatch(LoadShowNumberImageRankingAction(value)),

      /** Shows the picture where it can be shared. */
      async create(): Promise<void> {
        // Has to be taken before the picture is drawn, so that it can tell afterwards whether the
        // user is still here. If not, the gallery does not open over whatever they have moved on
        // to.
        const isWanted = stillHere(app);
        const { title, caption, gridSize, showNumberRanking } = ranking();
        const games = shown().map(({ game }) => game);
        const options = { title, caption, gridSize, numbered: showNumberRanking, dark: true };
        // Takes the games in the order of their places, with the settings as they were at the
        // start.
        const { name } = await images.createRanking(games, options);
        if (!isWanted()) return;
        const picture = { tag: 'share', image: name, imageState: null, content: null };
        // Not awaited, so create() is done once the picture exists.
        void navigator.push('/gallery', { galleryItems: [picture], initialIndex: 0 });
      },
    };
  },
};
