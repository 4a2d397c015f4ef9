import { manipulateColor } from '#/extensions/color';
import { toDecimalText } from '#/extensions/double';
import { toColor } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { UNKNOWN_YEAR } from '#/models/bgg_board_game/board_game_ref';
import type { CollectionStatuses } from '#/models/edit_collection';
import { CalculateWinner, type SearchGameType } from '#/models/enumerations';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import { recordText } from '#/models/record_text';
import { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { SimpleBoardGame } from '#/models/simple_board_game';
import { readDate, readTexts } from '#/models/stored_values';

/** One game of the collection, or one that only a play, a meeting or BGG knows of. */
export type GameState = CollectionStatuses &
  Readonly<{
    /** null for a game that is known only from BGG. */
    id: number | null;
    name: string;
    /** 0 for a game that was entered by hand. */
    bggId: number | null;
    bggCollId: number | null;
    yearPublished: number | null;
    minPlayers: number | null;
    maxPlayers: number | null;
    /** Minutes. */
    minPlayTime: number | null;
    maxPlayTime: number | null;
    minAge: number | null;
    /** A web address, or the name of a file in the pictures folder. */
    urlThumb: string | null;
    urlImage: string | null;
    widthImage: number;
    heightImage: number;
    /** Colours of the thumbnail, ARGB hex. */
    dominantColor: string | null;
    mutedColor: string | null;
    darkMutedColor: string | null;
    /** Names joined by ", ", shown as they are. */
    designers: string | null;
    artists: string | null;
    notes: string | null;
    wishlistpriority: number | null;
    /** Part of the collection; other games are stored only because something refers to them. */
    visible: boolean;
    expansion: boolean;
    cooperative: boolean;
    average: number | null;
    averageweight: number | null;
    rankBoardgame: number | null;
    addedDate: string | null;
    myRating: number | null;
    calculateWinner: CalculateWinner;
    tags: readonly string[];
    copies: number;
    /** The rest is not stored with the game: it is filled in where it is shown. */
    countPlays: number | null;
    lastPlay: string | null;
    numFans: number | null;
    fanId: string | null;
  }>;

/** A game that plays and others can refer to, as it has a row. */
export type StoredGame = Stored<GameState>;

/** A game that BGG knows. */
export type BggGame = GameState & Readonly<{ bggId: number }>;

const range = (min: number | null, max: number | null): string =>
  (min ?? 0) === (max ?? 0) ? `${min ?? 0}` : `${min ?? 0}–${max ?? 0}`;

export const GameState = {
  fromRepository: <Id extends number | null>(
    row: GameRepository & Readonly<{ id: Id }>,
  ): GameState & Readonly<{ id: Id }> => ({
    // New fields after a copied row would make it many times slower, which a long list feels.
    countPlays: null,
    lastPlay: null,
    numFans: null,
    fanId: null,
    ...row,
    yearPublished:
      row.yearPublished === UNKNOWN_YEAR && GameState.hasBggId(row) ? null : row.yearPublished,
    own: row.own === 1,
    prevowned: row.prevowned === 1,
    fortrade: row.fortrade === 1,
    want: row.want === 1,
    wanttoplay: row.wanttoplay === 1,
    wanttobuy: row.wanttobuy === 1,
    wishlist: row.wishlist === 1,
    preordered: row.preordered === 1,
    visible: row.visible === 1,
    expansion: row.expansion === 1,
    cooperative: row.cooperative === 1,
    addedDate: readDate(row.addedDate),
    calculateWinner: CalculateWinner[row.calculateWinner ?? 0] ?? 'HIGHER_SCORES',
    tags: readTexts(row.tags),
  }),

  /** A game as BGG describes it. */
  fromBoardGame: (game: BoardGame, palette: ImagePaletteInfo | null = null): GameState =>
    GameState.fromRepository(GameRepository.fromBoardGame(game, palette)),

  /** Whether BGG knows the game: one that was entered by hand may have the id 0. */
  hasBggId: <Game extends Readonly<{ bggId: number | null }>>(
    game: Game,
  ): game is Game & Readonly<{ bggId: number }> => (game.bggId ?? 0) > 0,

  isInternetImage: ({ urlImage, urlThumb }: GameState): boolean =>
    Boolean(urlImage && urlThumb) &&
    [urlImage, urlThumb].some(picture => picture?.startsWith('http')),

  /** The game as shared pictures need it; null if it has no cover. */
  toSimpleBoardGame: (
    { urlThumb, urlImage }: GameState,
    countPlays: number | null = null,
  ): SimpleBoardGame | null =>
    urlImage ? { thumbnail: urlThumb || urlImage, image: urlImage, countPlays } : null,

  /** The game's own colour for texts and marks on its page. */
  getMutedColorByTheme(
    game: GameState,
    { dark, primary }: Readonly<{ dark: boolean; primary: string }>,
  ): string {
    if (!dark) return toColor(game.darkMutedColor) ?? primary;
    const color = toColor(game.mutedColor);
    return color ? manipulateColor(color, 1.8) : primary;
  },

  getHumanFriendlyPlayers: (game: GameState): string => range(game.minPlayers, game.maxPlayers),

  /** Minutes. */
  getHumanFriendlyTime: (game: GameState): string => range(game.minPlayTime, game.maxPlayTime),

  getHumanFriendlyAge: (game: GameState): string => `${game.minAge ?? 0}+`,

  /** One line with what is known of the game: "Players: 2–4 · 60 min · 10+ · 1995 · Weight 2.31". */
  getDescription(texts: BoardGamesLocalizations, game: GameState): string {
    const players = GameState.getHumanFriendlyPlayers(game);
    const minutes = GameState.getHumanFriendlyTime(game);
    return [
      game.maxPlayers && texts.replaceText('count_players', '0', players),
      game.maxPlayTime && texts.replaceText('number_mins', '0', minutes),
      game.minAge && GameState.getHumanFriendlyAge(game),
      game.yearPublished,
      game.averageweight && `${texts.text('weight')} ${toDecimalText(texts, game.averageweight)}`,
      game.average && `${texts.text('average')} ${toDecimalText(texts, game.average)}`,
    ]
      .filter(Boolean)
      .join(' · ');
  },

  /** The statuses that the game has, in the order in which they are shown. */
  getSearchGameType: (game: GameState): SearchGameType[] =>
    GameRepository.getSearchGameType(GameRepository.statusOf(game)),

  toString: recordText,
};
