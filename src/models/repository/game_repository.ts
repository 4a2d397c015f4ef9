import { now } from '#/extensions/date_time';
import { BoardGame } from '#/models/bgg_board_game/board_game';
import { type CollectionStatus, eachStatus, typeOfStatus } from '#/models/edit_collection';
import type { SearchGameType } from '#/models/enumerations';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { ItemRef } from '#/models/item_ref';
import {
  type Column,
  flag,
  integer,
  optional,
  type RowOf,
  real,
  tableRecord,
  text,
  withDefault,
} from '#/models/repository/record';

/** Old files hold sizes as texts or not at all; a picture of unknown size is shown all the same. */
const pixels: Column<number> = {
  kind: 'real',
  read: value => {
    const size = Number(value ?? 0);
    return Number.isFinite(size) ? size : 0;
  },
};

const games = tableRecord('BoardGame', {
  id: optional(integer),
  name: text,
  /** 0 for a game entered by hand. */
  bggId: optional(integer),
  cooperative: flag,
  yearPublished: optional(integer),
  minPlayers: optional(integer),
  maxPlayers: optional(integer),
  /** Minutes. */
  minPlayTime: optional(integer),
  maxPlayTime: optional(integer),
  minAge: optional(integer),
  /** Web addresses, or names of files in the pictures folder. */
  urlThumb: optional(text),
  urlImage: optional(text),
  /** The size and colours are those of the thumbnail. */
  widthImage: pixels,
  heightImage: pixels,
  dominantColor: optional(text),
  mutedColor: optional(text),
  darkMutedColor: optional(text),
  /** Names joined by ", " and never split. */
  designers: optional(text),
  artists: optional(text),
  notes: optional(text),
  own: flag,
  prevowned: flag,
  fortrade: flag,
  want: flag,
  wanttoplay: flag,
  wanttobuy: flag,
  wishlist: flag,
  preordered: flag,
  bggCollId: optional(integer),
  wishlistpriority: optional(integer),
  /** 0 for a game that is kept only because something refers to it. */
  visible: withDefault(integer, 1),
  expansion: flag,
  average: optional(real),
  averageweight: optional(real),
  rankBoardgame: optional(integer),
  addedDate: optional(text),
  myRating: optional(real),
  /** Index of `CalculateWinner`. */
  calculateWinner: optional(integer),
  /** Joined by ",". */
  tags: optional(text),
  copies: withDefault(integer, 1),
});

/** A game of the collection, or one that something else of the log refers to. */
export type GameRepository = RowOf<typeof games>;

const noStatus = eachStatus(() => 0);

/** Rows of games name their statuses in this order. */
const shownStatuses = [
  'own',
  'prevowned',
  'fortrade',
  'want',
  'wanttobuy',
  'wanttoplay',
  'preordered',
  'wishlist',
] as const satisfies readonly CollectionStatus[];

export const GameRepository = {
  ...games,

  /** The values of a new game that is entered by hand. */
  empty: (): GameRepository => ({
    id: null,
    name: '',
    bggId: 0,
    cooperative: 0,
    yearPublished: null,
    minPlayers: null,
    maxPlayers: null,
    minPlayTime: null,
    maxPlayTime: null,
    minAge: null,
    urlThumb: null,
    urlImage: null,
    widthImage: 0,
    heightImage: 0,
    dominantColor: '',
    mutedColor: '',
    darkMutedColor: '',
    designers: '',
    artists: '',
    notes: '',
    ...noStatus,
    bggCollId: 0,
    wishlistpriority: 0,
    visible: 1,
    expansion: 0,
    average: null,
    averageweight: null,
    rankBoardgame: null,
    addedDate: now(),
    myRating: 0,
    calculateWinner: 0,
    tags: '',
    copies: 1,
  }),

  /** A game of BGG as a new game of the collection, with what the user's BGG collection says of it. */
  fromBoardGame(
    game: BoardGame,
    palette: ImagePaletteInfo | null,
    { itemRef = null }: { itemRef?: ItemRef | null } = {},
  ): GameRepository {
    return {
      id: null,
      name: itemRef?.name || game.name,
      bggId: game.id,
      cooperative: Number(BoardGame.isCooperative(game)),
      yearPublished: itemRef?.yearPublished ?? game.yearPublished,
      minPlayers: game.minPlayers,
      maxPlayers: game.maxPlayers,
      minPlayTime: game.minPlayTime,
      maxPlayTime: game.maxPlayTime,
      minAge: game.age,
      urlThumb: itemRef?.thumbnail || game.thumbnail,
      urlImage: itemRef?.image || game.image,
      widthImage: palette?.width ?? 0,
      heightImage: palette?.height ?? 0,
      dominantColor: palette?.dominantColor ?? '',
      mutedColor: palette?.mutedColor ?? '',
      darkMutedColor: palette?.darkMutedColor ?? '',
      designers: game.designers.map(({ name }) => name).join(', '),
      artists: game.artists.map(({ name }) => name).join(', '),
      notes: itemRef?.comment ?? null,
      ...(itemRef ? GameRepository.statusOf(itemRef) : noStatus),
      bggCollId: itemRef?.collid ?? null,
      wishlistpriority: itemRef?.wishlistpriority ?? null,
      visible: 1,
      expansion: Number(BoardGame.isExpansion(game)),
      average: game.average,
      averageweight: game.averageweight,
      rankBoardgame: game.rankBoardgame,
      addedDate: now(),
      myRating: itemRef?.rating ?? 0,
      calculateWinner: null,
      tags: null,
      copies: 1,
    };
  },

  /** The eight columns that say how the user's BGG collection holds a game. */
  statusOf: (item: Readonly<Record<CollectionStatus, boolean | number>>): typeof noStatus =>
    eachStatus(status => Number(item[status])),

  getSearchGameType: (game: Readonly<typeof noStatus>): SearchGameType[] =>
    shownStatuses.filter(status => game[status] === 1).map(typeOfStatus),
};
