import type { App } from '#/app/app';
import { bggErrorText } from '#/bggapi/bgg_error_text';
import { byTitle } from '#/extensions/list';
import { onceEach, readDetails } from '#/lists/bgg_hits';
import { reload } from '#/lists/reload';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { StoredGame } from '#/models/game_state';
import { EitherRef } from '#/models/responses/either_ref';
import { readCollection } from '#/modules/collection';
import { getOrAddGame } from '#/modules/stored_game';
import type { AppState } from '#/store/app_state';
import { LoadGamesOnDialogAction } from '#/store/games_on_dialog';
import { LoadSearchBGGAction, LoadSearchBGGBoardGamesAction } from '#/store/search_bgg';
import { sortByMatch } from '#/ui/widgets/games/viewmodels/find_games';

/** Nearly every game has two letters like "Go" somewhere in its name. */
const SHORT_NAME = 2;

type Found = Readonly<{ hits: readonly BoardGameRef[]; error: TextKey | null }>;

/** The games of the log, with those that only plays know of, and what BGG finds by the same text. */
export const GameDialogViewModel = {
  select: ({ gamesOnDialog, searchBGG }: AppState) => ({
    games: gamesOnDialog.games,
    hits: searchBGG.boardgamesRef,
    boardgames: searchBGG.boardgames,
  }),

  operations: (app: App) => {
    async function ask(text: string): Promise<Found> {
      const name = text.trim();
      if (name === '') return { hits: [], error: null };
      const answer = await app.bgg.searchBoardGames(name, { exact: name.length <= SHORT_NAME });
      if (EitherRef.hasErrors(answer)) {
        return { hits: [], error: bggErrorText(answer.error, 'bgg_no_answer') };
      }
      return { hits: onceEach(sortByMatch(answer.item, name)), error: null };
    }

    /** Gives back what to tell the user when BGG does not answer. */
    async function searchBGG(text: string): Promise<TextKey | null> {
      const { error } = await reload(
        app,
        () => ask(text),
        ({ hits }) => LoadSearchBGGAction(hits),
      );
      return error;
    }

    return {
      /** `kept` are the ids of games that are listed in any case. */
      async loadGames(kept: ReadonlySet<number>): Promise<readonly StoredGame[]> {
        // A game of BGG that somebody has tapped, and then left, is stored all the same.
        const isKnown = ({ id, visible, lastPlay }: StoredGame) =>
          visible || lastPlay !== null || kept.has(id);
        // What was found in another dialog.
        void searchBGG('');
        return reload(
          app,
          async () =>
            (await readCollection(app, { onlyVisible: false })).filter(isKnown).sort(byTitle),
          LoadGamesOnDialogAction,
        );
      },

      searchBGG,

      /** The pictures of what was found. */
      async loadDetails(hits: readonly BoardGameRef[]): Promise<void> {
        await reload(app, () => readDetails(app, hits), LoadSearchBGGBoardGamesAction);
      },

      /** null when BGG does not answer. A game that is new here does not join the collection. */
      addBGGGame: ({ id }: BoardGameRef): Promise<StoredGame | null> => getOrAddGame(app, id),
    };
  },
};
