/*
 * Derives the filters in force from the model, in a fixed order, each with its text and a function
 * that undoes it there. Nothing is stored: after a removal the list has to be derived anew.
 * GameContainer also joins the texts into its order key, so a changed value counts as a change of
 * the list.
 */
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { searchGameTypes } from '#/store/search_game_types';
import type { GamesModel } from '#/ui/games/viewmodels/game_container_view_model';
import type { ActiveFilter } from '#/ui/widgets/lists/active_filters';

type GamesFilter = ActiveFilter &
  Readonly<{
    /** Leaves games out; expansions are shown besides the others. */
    narrows: boolean;
  }>;

/** The filters in force, each with a function to remove it. */
export function activeFilters(texts: BoardGamesLocalizations, model: GamesModel): GamesFilter[] {
  const { numberOfPlayersFilter, timeFilter, ageFilter, searchTypes, selectedTags } = model;
  // Each condition has to give a real false, as only that is dropped at the end: a limit of 0
  // gives false with > 0, while the bare number would stay in the list as 0.
  const filters: (GamesFilter | false)[] = [
    numberOfPlayersFilter > 0 && {
      text: texts.withValue('players', numberOfPlayersFilter),
      narrows: true,
      remove: () => model.changePlayersFilter(0),
    },
    timeFilter > 0 && {
      text: texts.withValue('time', texts.replaceText('number_mins', '0', timeFilter)),
      narrows: true,
      remove: () => model.changeTimeFilter(0),
    },
    ageFilter > 0 && {
      text: texts.withValue('age', ageFilter),
      narrows: true,
      remove: () => model.changeAgeFilter(0),
    },
    !model.searchAll && {
      text: texts.withValue(
        'collection',
        searchTypes.map(type => texts.text(searchGameTypes[type].text)).join(', '),
      ),
      narrows: true,
      // All chosen types share one entry, so they are removed together by going back to ALL.
      remove: () => model.toggleSearchType('ALL'),
    },
    model.showExpansion && {
      text: texts.text('show_expansions'),
      narrows: false,
      // A toggle is enough, as the entry exists only while expansions are shown.
      remove: () => model.toggleShowExpansion(),
    },
    selectedTags.length > 0 && {
      text: texts.withValue('tags', selectedTags.join(', ')),
      narrows: true,
      remove: () => model.changeTags([]),
    },
  ];
  return filters.filter(filter => filter !== false);
}
