import { dequal } from 'dequal';
import { getDuplicatesBy } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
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
  conflicts: readonly Conflict[];
  waiting: readonly WaitingChange[];
  /** How much there is here, whether BGG can have it or not. */
  here: Readonly<{ games: number; plays: number }>;
  unknown: UnknownGames;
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
  /** BGG has taken it, and only its lists are behind: sending it again changes nothing. */
  isTaken: boolean;
}>;

/** A game or play that both sides have, and of which BGG says something else. */
export type Conflict = Readonly<{
  kind: 'game' | 'play';
  /** As in a `WaitingChange`. */
  id: number;
  name: string;
  /** The day of the play. */
  date: string | null;
  /** How many plays it stands for. */
  quantity: number;
  /** The labels of what differs. */
  texts: readonly TextKey[];
  /** BGG's lists still show what it was told before. */
  isBehind: boolean;
}>;

/** How many games BGG does not know, and how many plays they have. */
export type UnknownGames = Readonly<{ games: number; plays: number }>;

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
    conflicts: [],
    waiting: [],
    here: { games: 0, plays: 0 },
    unknown: { games: 0, plays: 0 },
    logged: false,
    loading: false,
    problem: null,
    compared: null,
  }),

  getPlaysDuplicatesInBGG: ({ playsRef }: UpdateBGGState): PlayRef[] =>
    getDuplicatesBy(playsRef, idOf),

  /** Earlier versions could import a play twice. */
  getPlaysDuplicatesInLocal: ({ plays }: UpdateBGGState): PlaysRepository[] =>
    getDuplicatesBy(
      plays.filter(({ bggPlayId }) => bggPlayId),
      bggPlayIdOf,
    ),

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

  /** An import leaves a game alone whose edit waits for another account that has it, too. */
  getGamesOnlyInBGG(state: UpdateBGGState): ItemRef[] {
    const isOnItsWay = isUnderWay(state, 'game');
    const { items, games } = state;
    return without(items, idOf, games.map(bggIdOf)).filter(({ id }) => !isOnItsWay(id));
  },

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

  getConflicts(state: UpdateBGGState, kind: Conflict['kind']): readonly Conflict[] {
    const isOnItsWay = isUnderWay(state, kind);
    return state.conflicts.filter(
      ({ id, ...conflict }) => conflict.kind === kind && !isOnItsWay(id),
    );
  },

  hasSameEntries: (state: UpdateBGGState): boolean =>
    !UpdateBGGState.isBehindBGG(state) &&
    UpdateBGGState.getGamesOnlyInLocal(state).length === 0 &&
    UpdateBGGState.getPlaysOnlyInLocal(state).length === 0,

  /** Games that an import would remove here. Of an empty collection it takes no notice. */
  getGamesGoneFromBGG: (state: UpdateBGGState): readonly GameRepository[] =>
    state.items.length > 0
      ? UpdateBGGState.getGamesOnlyInLocal(state).filter(({ bggCollId }) => bggCollId)
      : [],

  /**
   * Whether an import would change something here. It comes before anything is sent, or a game that has left the
   * collection on BGG would return there.
   */
  isBehindBGG: (state: UpdateBGGState): boolean =>
    [
      UpdateBGGState.getGamesOnlyInBGG(state),
      UpdateBGGState.getPlaysOnlyInBGG(state),
      UpdateBGGState.getConflicts(state, 'game'),
      UpdateBGGState.getConflicts(state, 'play'),
      UpdateBGGState.getGamesGoneFromBGG(state),
    ].some(list => list.length > 0),
};

const slice = defineSlice(UpdateBGGState.init);

/** The lists arrive together. */
export const LoadUpdateBGGAction = slice.on(
  'LoadUpdateBGGAction',
  (state, loaded: Partial<UpdateBGGState>) => ({ ...state, ...loaded }),
);
export const ClearUpdateBGGAction = slice.on('ClearUpdateBGGAction', UpdateBGGState.init);

export const updateBGGStateReducer = slice.reducer;
