/*
 * Offers the search box above the list of plays and the button that opens the filter dialog. Text,
 * tags and period all go to the model, which holds the selection.
 */
import { useApp } from '#/app/app';
import { getQuantityPlays } from '#/extensions/list';
import css from '#/ui/plays/plays_search.module.css';
import type { PlaysModel } from '#/ui/plays/viewmodels/plays_container_view_model';
import { PlayRangeDialog } from '#/ui/widgets/calendar/play_range_dialog';
import { Search, type SearchAction } from '#/ui/widgets/lists/search';
import type { SearchBGGController } from '#/ui/widgets/lists/search_controller';

type Props = {
  model: PlaysModel;
  /**
   * Made by PlaysList, which clears the same box when all plays are to be shown.
   */
  controller: SearchBGGController;
};

/** Chooses the plays of the list. */
export function PlaysSearch({ model, controller }: Props) {
  const { navigator, texts } = useApp();
  const { plays, loading, searchedText } = model;
  const { playRange, tags, selectedTags, onSearch, onChangeRange, onChangeTagsFilter } = model;

  const filter = async () => {
    const range = await navigator.push(PlayRangeDialog, {
      range: playRange,
      suggestionTags: tags,
      defaultTags: selectedTags,
      // Tags are applied through this callback, apart from the range that the dialog returns. The
      // list ignores tags and period while there is a searched text, so the box is cleared first.
      onLoadTagsFilter: chosen => {
        controller.clear();
        onChangeTagsFilter(chosen);
      },
    });
    // Closing the dialog without a range keeps the period, but tags already applied through the
    // callback stay as chosen.
    if (!range) return;
    controller.clear();
    onChangeRange(range);
  };

  const choose: SearchAction = {
    icon: 'filter_list',
    label: texts.text('filter_plays'),
    marked: selectedTags.length > 0,
    onPressed: filter,
  };
  // The number found is passed on only for a search that has finished loading, since until then
  // the plays may be those of an earlier selection.
  return (
    <div className={css.search}>
      <Search
        searchController={controller}
        hintText={texts.text('by_name')}
        onSearch={text => onSearch(text)}
        actions={[choose]}
        found={searchedText === '' || loading ? undefined : getQuantityPlays(plays)}
      />
    </div>
  );
}
