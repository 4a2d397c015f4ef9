import { dequal } from 'dequal';
import { getDuplicatesBy, groupBy } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { type EditCollection, eachStatus } from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import type { GameRepository } from '#/models/repository/game_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import { defineSlice } from '#/store/define_slice';

/** The user's collection and plays on BGG beside those on this device. */
export type UpdateBGGState = Readonly<{
  items: readonly ItemRef[];
  /** The games that BGG knows, and their plays. */
  games: readonly GameRepository[];
  playsRef: readonly PlayRef[];
  plays: readonly PlaysRepository[];
  waiting: readonly WaitingChange[];
  /** How many games BGG does not know, with their plays; and how many plays it has not for any reason. */
  unknown: Readonly<{ games: number; plays: number; notOnBgg: number }>;
  logged: boolean;
  loading: boolean;
  /** Why BGG's lists are missing, where that is known. */
  problem: TextKey | null;
  /** The account and the state of the log that were compared; null before the first comparison. */
  compared: string | null;
}>;

/** Something that was changed here and that BGG's lists do not show yet. */
export type WaitingChange = Readonly<{
  kind: 'play' | 'deletedPlay' | 'game';
  /** The id of the play here; of a deleted play and of a game, the one on BGG. */
  id: number;
  /** The name of the game. */
  name: string;
  /** Why BGG does not take it, in its own words. */
  refusal: string | null;
  /** The account that has to be signed in first; null if it is the compared one. */
  account: string | null;
}>;

/** A game whose statuses differ: `collection` marks those that do. */
export type GameCollection = Readonly<{
  collection: EditCollection;
  bggId: number;
  collId: number;
  name: string;
}>;

/** An entry without an id is on one side only. */
const without = <Item>(
  list: readonly Item[],
  idOf: (item: Item) => number | null,
  otherIds: readonly (number | null)[],
): Item[] => {
  const others = new Set(otherIds);
  return list.filter(item => {
    const id = idOf(item);
    return id === null || !others.has(id);
  });
};

/** A change that is on its way to BGG is no difference. */
const isUnderWay = ({ waiting }: UpdateBGGState, kind: WaitingChange['kind']) => {
  const ids = new Set(waiting.flatMap(change => (change.kind === kind ? change.id : [])));
  return (id: number | null) => id !== null && ids.has(id);
};

const idOf = ({ id }: Readonly<{ id: number | null }>) => id;
const bggIdOf = ({ bggId }: GameRepository) => bggId;
const bggPlayIdOf = ({ bggPlayId }: PlaysRepository) => bggPlayId;

export const UpdateBGGState = {
  init: (): UpdateBGGState => ({
    items: [],
    games: [],
    playsRef: [],
    plays: [],
    waiting: [],
    unknown: { games: 0, plays: 0, notOnBgg: 0 },
    logged: false,
    loading: false,
    problem: null,
    compared: null,
  }),

  getPlaysDuplicatesInBGG: ({ playsRef }: UpdateBGGState): PlayRef[] =>
    getDuplicatesBy(playsRef, idOf),

  getGamesDuplicatesInBGG({ items }: UpdateBGGState): ItemRef[] {
    const duplicates = getDuplicatesBy(items, idOf);
    return duplicates.filter(
      (item, index) => duplicates.findIndex(other => dequal(other, item)) === index,
    );
  },

  getPlaysOnlyInBGG(state: UpdateBGGState): PlayRef[] {
    const isDeletedHere = isUnderWay(state, 'deletedPlay');
    const { playsRef, plays } = state;
    return without(playsRef, idOf, plays.map(bggPlayIdOf)).filter(({ id }) => !isDeletedHere(id));
  },

  getGamesOnlyInBGG: ({ items, games }: UpdateBGGState): ItemRef[] =>
    without(items, idOf, games.map(bggIdOf)),

  getPlaysOnlyInLocal(state: UpdateBGGState): PlaysRepository[] {
    const isOnItsWay = isUnderWay(state, 'play');
    const { playsRef, plays } = state;
    return without(plays, bggPlayIdOf, playsRef.map(idOf)).filter(({ id }) => !isOnItsWay(id));
  },

  getGamesOnlyInLocal(state: UpdateBGGState): GameRepository[] {
    const isOnItsWay = isUnderWay(state, 'game');
    const { items, games } = state;
    return without(games, bggIdOf, items.map(idOf)).filter(({ bggId }) => !isOnItsWay(bggId));
  },

  /**
   * A game that BGG has twice is compared with the copy that it was linked to; without one, it is
   * enough that any copy says the same.
   */
  getGamesConflicsCollection(state: UpdateBGGState): GameCollection[] {
    const isOnItsWay = isUnderWay(state, 'game');
    const itemsByGame = groupBy(state.items, idOf);
    return state.games.flatMap(game => {
      if (isOnItsWay(game.bggId)) return [];
      const copies = itemsByGame.get(game.bggId ?? 0) ?? [];
      const linked = copies.filter(({ collid }) => collid === game.bggCollId);
      const conflicts = (linked.length > 0 ? linked : copies).map(item => ({
        collection: differences(game, item),
        bggId: item.id,
        collId: item.collid,
        name: game.name,
      }));
      const isConflict = ({ collection }: GameCollection) =>
        Object.values(collection).some(Boolean);
      return conflicts.every(isConflict) ? conflicts.slice(0, 1) : [];
    });
  },

  hasSameEntries: (state: UpdateBGGState): boolean =>
    [
      UpdateBGGState.getGamesOnlyInBGG(state),
      UpdateBGGState.getGamesOnlyInLocal(state),
      UpdateBGGState.getPlaysOnlyInBGG(state),
      UpdateBGGState.getPlaysOnlyInLocal(state),
      UpdateBGGState.getGamesConflicsCollection(state),
    ].every(list => list.length === 0),

  /** Then an import brings both in step, and there is nothing to send. */
  lacksOnlyHere: (state: UpdateBGGState): boolean =>
    !UpdateBGGState.hasSameEntries(state) &&
    [
      state.waiting,
      UpdateBGGState.getGamesOnlyInLocal(state),
      UpdateBGGState.getPlaysOnlyInLocal(state),
      UpdateBGGState.getGamesConflicsCollection(state),
    ].every(list => list.length === 0),
};

function differences(game: GameRepository, item: ItemRef): EditCollection {
  return {
    ...eachStatus(status => (game[status] === 1) !== item[status]),
    // It says nothing of a game that nobody wishes for, and BGG gives one to all that lack it.
    wishlistpriority: Number(
      game.wishlist === 1 &&
        item.wishlist &&
        (game.wishlistpriority || 3) !== item.wishlistpriority,
    ),
  };
}

const slice = defineSlice(UpdateBGGState.init);

/** The lists arrive together. */
export const LoadUpdateBGGAction = slice.on(
  'LoadUpdateBGGAction',
  (state, loaded: Partial<UpdateBGGState>) => ({ ...state, ...loaded }),
);
export const ClearUpdateBGGAction = slice.on('ClearUpdateBGGAction', UpdateBGGState.init);

export const updateBGGStateReducer = slice.reducer;
