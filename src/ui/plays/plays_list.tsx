import { useDeferredValue, useEffect, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { getDateStringLang } from '#/extensions/date_time';
import { getQuantityPlays } from '#/extensions/list';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { ResData } from '#/res/res_data';
import css from '#/ui/plays/plays_list.module.css';
import { PlaysSearch } from '#/ui/plays/plays_search';
import type { PlaysModel } from '#/ui/plays/viewmodels/plays_container_view_model';
import { Button } from '#/ui/widgets/elements/buttons';
import { Progress } from '#/ui/widgets/elements/progress';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { ToTopLabel } from '#/ui/widgets/frames/to_top_label';
import { ActiveFilters } from '#/ui/widgets/lists/active_filters';
import { SearchBGGController } from '#/ui/widgets/lists/search_controller';
import { NoPlays } from '#/ui/widgets/plays/no_plays';
import { PlayRows } from '#/ui/widgets/plays/play_rows';

type Props = { model: PlaysModel; onTap: (play: PlayState) => void };

const none: readonly PlayState[] = [];

/** The plays of a period, and a search through all of them. */
export function PlaysList({ model, onTap }: Props) {
  const { texts } = useApp();
  const [searchController] = useState(() => new SearchBGGController());
  const box = useRef<HTMLDivElement>(null);
  const { plays, loading } = model;
  const isEmpty = plays.length === 0;
  // A tap on the section and each typed letter are answered before the rows are drawn.
  const drawnPlays = useDeferredValue(plays, none);
  // Another list starts at its top.
  const { searchedText, playRange, selectedTags, onSearch } = model;
  const selection = [searchedText, Object.values(playRange), selectedTags].join();
  // The calendar knows nothing of what was searched for.
  useEffect(() => () => void onSearch(''), [onSearch]);
  const showAll = () => {
    searchController.clear();
    void model.showAllPlays();
  };
  return (
    <div className={css.page}>
      <PlaysSearch model={model} controller={searchController} />
      <Tags model={model} />
      <div className={css.progress}>
        {loading && !isEmpty && <Progress label={texts.text('loading')} />}
      </div>
      <ScrollBox ref={box} arrangement={selection}>
        {!isEmpty && (
          <div className={css.rows}>
            <PlayRows plays={drawnPlays} onTap={onTap} />
            {!loading && <End model={model} onShowAll={showAll} />}
          </div>
        )}
        {isEmpty && loading && (
          <div className={css.loading}>
            <Loading />
          </div>
        )}
        {isEmpty && !loading && (
          <NoPlays
            message={model.isLogEmpty ? 'plays_empty' : 'no_plays_found'}
            onShowAll={model.isLogEmpty ? null : showAll}
          />
        )}
      </ScrollBox>
      {!isEmpty && (
        <ToTopLabel list={box}>
          <Count model={model} />
        </ToTopLabel>
      )}
    </div>
  );
}

/** New plays mostly have no tag yet: without this they would seem lost. */
function Tags({ model }: { model: PlaysModel }) {
  const { texts } = useApp();
  const { tags } = getFilter(model);
  if (tags.length === 0) return null;
  const text = texts.withValue('tags', tags.join(', '));
  return (
    <div className={css.tags}>
      <ActiveFilters filters={[{ text, remove: () => model.onChangeTagsFilter([]) }]} />
    </div>
  );
}

/** Without this, the end of a period, or of the plays with a tag, could be taken for the end of the log. */
function End({ model, onShowAll }: { model: PlaysModel; onShowAll: () => void }) {
  const { texts } = useApp();
  const { range, tags } = getFilter(model);
  if (!range && tags.length === 0) return null;
  return (
    <div className={css.end}>
      {range && (
        <Typography variant="small">
          {texts.withValue('range', ResData.getPlayRangeLabel(texts, range))}
        </Typography>
      )}
      <Button onClick={onShowAll}>{texts.text('show_all_plays')}</Button>
    </div>
  );
}

/** What narrows the list. A search goes through all plays. */
const getFilter = ({ searchedText, playRange, selectedTags }: PlaysModel) => ({
  range: searchedText === '' && playRange.playRange !== 'ALL' ? playRange : null,
  tags: searchedText === '' ? selectedTags : [],
});

/** How many plays there are, and of which period. */
function Count({ model }: { model: PlaysModel }) {
  const { texts } = useApp();
  const { range } = getFilter(model);
  const count = texts.replaceText('count_plays', '0', getQuantityPlays(model.plays));
  return range ? <Period texts={texts} range={range} count={count} /> : count;
}

type PeriodProps = { texts: BoardGamesLocalizations; range: PlayRangeState; count: string };

function Period({ texts, range, count }: PeriodProps) {
  const { playRange, fromToDay1: first, fromToDay2: last } = range;
  if (playRange !== 'FROM_TO_DAY' || !first || !last) {
    return `${ResData.getPlayRangeLabel(texts, range)} (${count})`;
  }
  return (
    <span>
      {[first, last].map(day => getDateStringLang(day, texts.lang)).join(' – ')}
      <br />
      {count}
    </span>
  );
}
