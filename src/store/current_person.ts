/*
 * Keeps the page of one person credited on games. Opening a person clears what was loaded for the
 * last one; the games, the person's games in the collection and the favorite mark then arrive
 * separately.
 */
import type { BoardGamePerson } from '#/models/bgg_board_game/board_game_links';
import type { CreditGames } from '#/models/credit_games';
import type { ObjectType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { defineSlice } from '#/store/define_slice';

/** The page of a designer or artist. null stands for what has not been loaded. */
type CurrentPersonState = Readonly<{
  person: BoardGamePerson | null;
  objectType: ObjectType | null;
  /**
   * Three states: null is not known yet, while false says that the person is not a favorite.
   */
  favorite: boolean | null;
  games: CreditGames | null;
  /** The person's games in the collection. */
  myGames: readonly GameState[] | null;
}>;

const CurrentPersonState = {
  init: (): CurrentPersonState => ({
    person: null,
    objectType: null,
    favorite: null,
    games: null,
    myGames: null,
  }),
};

const slice = defineSlice(CurrentPersonState.init);

/**
 * Person and object type come in one payload, so the page never has the new person with the old
 * type.
 */
export const LoadPersonAction = slice.on(
  'LoadPersonAction',
  (_, opened: Readonly<{ person: BoardGamePerson; objectType: ObjectType }>) => ({
    ...CurrentPersonState.init(),
    ...opened,
  }),
);
export const LoadPersonGamesAction = slice.set('LoadPersonGamesAction', 'games');
export const LoadPersonMyGamesAction = slice.set('LoadPersonMyGamesAction', 'myGames');
export const LoadPersonFavoriteAction = slice.set('LoadPersonFavoriteAction', 'favorite');

export const currentPersonStateReducer = slice.reducer;
