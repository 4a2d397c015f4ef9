/*
 * Gives the label of a collection filter in the user's language, by way of a fixed table from
 * filter to text key.
 */
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { SearchGameType } from '#/models/enumerations';

/**
 * The Record type demands a key for each SearchGameType, so a new filter does not compile until it
 * has a label here.
 */
const titles: Readonly<Record<SearchGameType, TextKey>> = {
  ALL: 'all',
  OWN: 'owned',
  PREVOWNED: 'prevowned',
  FORTRADE: 'fortrade',
  WANT: 'want',
  WANTTOPLAY: 'wanttoplay',
  WANTTOBUY: 'wanttobuy',
  WISHLIST: 'wishlist',
  PREORDERED: 'preordered',
};

export const title = (texts: BoardGamesLocalizations, type: SearchGameType): string =>
  texts.text(titles[type]);
