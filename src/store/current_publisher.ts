/*
 * Keeps one publisher together with its games and its favorite mark, each filled by an action of
 * its own. The publisher has to be loaded first, because that action puts the other two fields
 * back to null.
 */
import type { BoardGameCompany } from '#/models/bgg_board_game/board_game_links';
import type { CreditGames } from '#/models/credit_games';
import { defineSlice } from '#/store/define_slice';

/** The page of a publisher. null stands for what has not been loaded. */
type CurrentPublisherState = Readonly<{
  publisher: BoardGameCompany | null;
  favorite: boolean | null;
  games: CreditGames | null;
}>;

const CurrentPublisherState = {
  init: (): CurrentPublisherState => ({ publisher: null, favorite: null, games: null }),
};

const slice = defineSlice(CurrentPublisherState.init);

/**
 * Builds on init() and ignores the old state, so the games and mark of the previous publisher
 * can't stay under the new one.
 */
export const LoadPublisherAction = slice.on(
  'LoadPublisherAction',
  (_, publisher: BoardGameCompany) => ({ ...CurrentPublisherState.init(), publisher }),
);
export const LoadPublisherGamesAction = slice.set('LoadPublisherGamesAction', 'games');
export const LoadPublisherFavoriteAction = slice.set('LoadPublisherFavoriteAction', 'favorite');

export const currentPublisherStateReducer = slice.reducer;
