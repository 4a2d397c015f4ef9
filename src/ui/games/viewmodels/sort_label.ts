/*
 * Chooses the field that belongs to the sort order and puts it into words in the user's language.
 * Numbers and dates go through two small helpers, while ranges and counts are filled into a
 * translated text.
 */
import { getHumanDateStringLang, getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { toDecimalText } from '#/extensions/double';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { GameFieldsType } from '#/models/enumerations';
import { GameState } from '#/models/game_state';

/**
 * The value by which the list is sorted, such as the rank; null if it is unknown. `short` is for narrow
 * places.
 */
export function sortLabel(
  texts: BoardGamesLocalizations,
  game: GameState,
  order: GameFieldsType,
  { short = false } = {},
): string | null {
  // Zero counts as unknown, just like null. An average of 7.256 becomes "Rating 7.26"; a rank is
  // passed with 0 decimals and becomes "Rank 12".
  const number = (key: TextKey, value: number | null, decimals = 2) =>
    value ? `${texts.text(key)} ${toDecimalText(texts, value, decimals)}` : null;
  const date = (value: string | null) => {
    if (value === null) return null;
    return short
      ? getHumanMinimalDateStringLang(texts, value, { addYearWhenIsNecessary: true })
      : getHumanDateStringLang(texts, value);
  };
  switch (order) {
    case 'RANK':
      return number('rank', game.rankBoardgame, 0);
    case 'WEIGHT':
      return number('weight', game.averageweight);
    case 'MY_RATING':
      return number('my_rating_bgg', game.myRating);
    case 'PLAYERS':
      // Only the upper limit decides whether the players are known; the same goes for the time
      // below.
      return game.maxPlayers
        ? texts.replaceText('count_players', '0', GameState.getHumanFriendlyPlayers(game))
        : null;
    case 'TIME':
      return game.maxPlayTime
        ? texts.replaceText('number_mins', '0', GameState.getHumanFriendlyTime(game))
        : null;
    case 'AGE':
      return game.minAge ? texts.replaceText('number_age', '0', game.minAge) : null;
    case 'COUNT_PLAYS':
      // Unlike the other numbers, a zero is shown here: a game without plays says "0 plays".
      return texts.replaceText('count_plays', '0', game.countPlays ?? 0);
    case 'LAST_GAMES':
      return date(game.addedDate);
    case 'LAST_PLAY':
      return date(game.lastPlay);
    default:
      // Orders without a case of their own, such as NAME, show the average rating.
      return number('rating', game.average);
  }
}
