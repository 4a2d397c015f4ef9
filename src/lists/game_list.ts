/*
 * Narrows a collection to the settings of a list and sorts what is left. `arrangeGames` first
 * drops games by status, expansion, tags and table, then orders the rest by one key per game,
 * taken from `keyOf`. The search by people stands apart and keeps the order it is given.
 */
import { prepareToFind } from '#/extensions/find_by_name';
import { titleToSort } from '#/extensions/list';
import { collectionStatuses, typeOfStatus } from '#/models/edit_collection';
import type { GameFieldsType } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import type { BoardGamesState } from '#/store/games';
import { searchGameTypes } from '#/store/search_game_types';

/**
 * Null stands for an unknown value, which `sortGames` treats apart from the direction.
 */
type Key = string | number | null;

/** Sorts after everything else, whichever way the list is sorted. */
const unknownIfZero = (number: number | null): Key => number || null;

/**
 * Stands in for a missing date, so such games come first in ascending order and last in descending
 * order. It has the form of the stored dates, as the keys are compared as text.
 */
const LONG_AGO = '2000-01-01 00:00:00';

const keyOf: Readonly<Record<GameFieldsType, (game: GameState) => Key>> = {
  NAME: titleToSort,
  DESIGNER: game => game.designers ?? '',
  PLAYERS: game => unknownIfZero(game.minPlayers),
  TIME: game => unknownIfZero(game.minPlayTime),
  AGE: game => unknownIfZero(game.minAge),
  RANK: game => unknownIfZero(game.rankBoardgame),
  RATING: game => unknownIfZero(game.average),
  WEIGHT: game => unknownIfZero(game.averageweight),
  MY_RATING: game => unknownIfZero(game.myRating),
  // Here 0 is a real value and not an unknown one, so unplayed games sort before those with one
  // play.
  COUNT_PLAYS: game => game.countPlays ?? 0,
  LAST_GAMES: game => game.addedDate ?? LONG_AGO,
  LAST_PLAY: game => game.lastPlay ?? LONG_AGO,
};

/** The games that match the settings of a list, in the order of the list. */
export const arrangeGames = <Game extends GameState>(
  games: readonly Game[],
  settings: BoardGamesState,
): Game[] =>
  sortGames(
    games.filter(game => matchesSettings(game, settings)),
    settings,
  );

/** Finds games by the names of their designers and artists. */
export function findByPeople<Game extends GameState>(
  games: readonly Game[],
  text: string,
): readonly Game[] {
  const searched = prepareToFind(text);
  // Blank text is no search at all and gives back the same array.
  if (searched === '') return games;
  return games.filter(({ designers, artists }) =>
    [designers, artists].some(people => prepareToFind(people ?? '').includes(searched)),
  );
}

function sortGames<Game extends GameState>(
  games: readonly Game[],
  { order, orderAsc }: Pick<BoardGamesState, 'order' | 'orderAsc'>,
): Game[] {
  const direction = orderAsc ? 1 : -1;
  // Each key is worked out once per game. The first `map` makes a new array, so sorting leaves the
  // caller's list as it was.
  return games
    .map(game => ({ game, key: keyOf[order](game) }))
    .sort(({ key: a }, { key: b }) => {
      if (a === b) return 0;
      // Returned without `direction`, which keeps null at the end both ways. Ranks 50, null and 7
      // give 7, 50, null ascending and 50, 7, null descending.
      if (a === null || b === null) return a === null ? 1 : -1;
      return a < b ? -direction : direction;
    })
    .map(({ game }) => game);
}

/** Whether a table can play the game, as far as is known; 0 means any. */
export const suits = (
  game: GameState,
  { players, time, age }: Readonly<{ players: number; time: number; age: number }>,
): boolean =>
  (players === 0 ||
    ((game.minPlayers ?? 0) <= players && players <= (game.maxPlayers || players))) &&
  (time === 0 || (game.maxPlayTime ?? 0) <= time) &&
  (age === 0 || (game.minAge ?? 0) <= age);

function matchesSettings(game: GameState, settings: BoardGamesState): boolean {
  const { numberOfPlayersFilter: players, timeFilter: time, ageFilter: age } = settings;
  // A game has to pass all four conditions, and every chosen tag must be on it. Filters of 0 for
  // players, time and age let any game through.
  return (
    matchesStatus(game, settings) &&
    (settings.showExpansion || !game.expansion) &&
    settings.tags.every(tag => game.tags.includes(tag)) &&
    suits(game, { players, time, age })
  );
}

/**
 * One status that the game has and the settings ask for is enough. Unless `searchAll` is set, a
 * game without any status is left out.
 */
const matchesStatus = (game: GameState, settings: BoardGamesState): boolean =>
  settings.searchAll ||
  collectionStatuses.some(
    status => game[status] && settings[searchGameTypes[typeOfStatus(status)].filter],
  );
