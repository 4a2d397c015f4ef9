import type { App } from '#/app/app';
import { bggErrorText } from '#/bggapi/bgg_error_text';
import { onceEach, readDetails } from '#/lists/bgg_hits';
import { latest } from '#/lists/latest';
import { reading } from '#/lists/reading';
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

export const readGamesOnDialog = reading(['BoardGame', 'Plays'], async (app: App, show) =>
  show(LoadGamesOnDialogAction(await readCollection(app, { onlyVisible: false }))),
);

/**
 * The offered games, and always those with the `kept` ids: a game of BGG is stored as soon as it is tapped,
 * even if it is unticked again.
 */
export const getOffered = (
  games: readonly StoredGame[],
  kept: readonly number[],
): readonly StoredGame[] =>
  games.filter(({ id, visible, lastPlay }) => visible || lastPlay !== null || kept.includes(id));

/** The games of the log, with those that only plays know of, and what BGG finds by the same text. */
export const GameDialogViewModel = {
  select: ({ gamesOnDialog, searchBGG }: AppState) => ({
    games: gamesOnDialog.games,
    hits: searchBGG.boardgamesRef,
    boardgames: searchBGG.boardgames,
  }),

  reads: [readGamesOnDialog],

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
      const show = latest(app.store);
      const { hits, error } = await ask(text);
      show(LoadSearchBGGAction(hits));
      return error;
    }

    return {
      searchBGG,

      /** The pictures of what was found. */
      async loadDetails(hits: readonly BoardGameRef[]): Promise<void> {
        const show = latest(app.store);
        show(LoadSearchBGGBoardGamesAction(await readDetails(app, hits)));
      },

      /** null when BGG does not answer. A game that is new here does not join the collection. */
      addBGGGame: ({ id }: BoardGameRef): Promise<StoredGame | null> => getOrAddGame(app, id),
    };
  },
};
