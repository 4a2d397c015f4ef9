import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { bggErrorText } from '#/bggapi/bgg_error_text';
import { prepareToFind } from '#/extensions/find_by_name';
import { onceEach, readDetails } from '#/lists/bgg_hits';
import { latest } from '#/lists/latest';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import { EitherRef } from '#/models/responses/either_ref';
import { createGame } from '#/modules/new_game';
import type { AppState } from '#/store/app_state';
import {
  LoadExploreSearchAction,
  LoadExploreSearchRefAction,
  LoadingExploreAction,
} from '#/store/explore';
import { openGame } from '#/ui/game_show/open_game';

/** The message in place of hits. */
type SearchMessage = Readonly<{ text: TextKey; failed: boolean }>;

type Found = Readonly<{ hits: readonly BoardGameRef[]; message: SearchMessage }>;

const say = (text: TextKey, failed = false): SearchMessage => ({ text, failed });

export const nothingAsked = say('search_board_games');

export const SearchContainerViewModel = {
  select: ({ explore }: AppState) => ({
    loading: explore.loading,
    search: explore.search,
    searchRef: explore.searchRef,
  }),

  operations(app: App) {
    const { bgg, store } = app;
    let searches = 0;

    /** The game of exactly that name stands first: in BGG's long lists it is hard to find. */
    async function ask(text: string): Promise<Found> {
      if (prepareToFind(text) === '') return { hits: [], message: nothingAsked };
      // As it was typed: without its dash BGG does not find "Tic-tac-toe".
      const name = text.trim();
      const similar = await bgg.searchBoardGames(name);
      const exact = await bgg.searchBoardGames(name, { exact: true });
      const hits = [exact, similar].flatMap(answer =>
        EitherRef.hasErrors(answer) ? [] : answer.item,
      );
      // If nothing is found, BGG may know the game all the same.
      const isUnknown = hits.length === 0 && EitherRef.hasErrors(similar);
      const message = isUnknown
        ? say(bggErrorText(similar.error, 'bgg_no_answer'), true)
        : say('no_bgg_game_found_msg');
      return { hits: onceEach(hits), message };
    }

    /** Gives what to say if nothing is found; null when a later search has taken over. */
    async function searchItems(text = ''): Promise<SearchMessage | null> {
      const search = ++searches;
      store.dispatch(LoadingExploreAction(true));
      try {
        const { hits, message } = await ask(text);
        if (search !== searches) return null;
        store.dispatch(LoadExploreSearchRefAction(hits));
        return message;
      } finally {
        if (search === searches) store.dispatch(LoadingExploreAction(false));
      }
    }

    return {
      searchItems,

      /** For a game that BGG does not know. */
      createGame: oneAtATime(async (name: string) => openGame(app, await createGame(app, name))),

      /** The pictures come later than the names: BGG takes its time for them. */
      async loadDetails(hits: readonly BoardGameRef[]): Promise<void> {
        const show = latest(store);
        show(LoadExploreSearchAction(await readDetails(app, hits)));
      },
    };
  },
};

export type SearchModel = ReturnType<typeof SearchContainerViewModel.select> &
  ReturnType<typeof SearchContainerViewModel.operations>;
