/*
 * Draws the side sheet that narrows and sorts the collection. It keeps no draft and has no step to
 * confirm: each control calls GameContainerViewModel directly, and the values read from the model
 * mark what is chosen. Tags, the search field and the collection types empty the search text
 * before they change the model, while limits, expansions and order leave the text alone. Only
 * Limit has a state of its own, the place of the thumb while it moves.
 */
import { useId, useState } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { type GameFieldsType, SearchGameType } from '#/models/enumerations';
import { searchGameTypes } from '#/store/search_game_types';
import css from '#/ui/games/filter_my_games_dialog.module.css';
import { GameContainerViewModel } from '#/ui/games/viewmodels/game_container_view_model';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Slider } from '#/ui/widgets/elements/slider';
import { Typography } from '#/ui/widgets/elements/typography';
import { Choice, Choices, ChoicesHeading } from '#/ui/widgets/inputs/choices';
import { TagFilter } from '#/ui/widgets/inputs/tag_filter';

/**
 * The position counts: the first two entries also serve as the fields to search in, taken with
 * slice(0, 2), while the whole list gives the orders to sort by. An entry put before NAME or
 * DESIGNER would turn up among the search fields.
 */
const orders: readonly (readonly [GameFieldsType, TextKey])[] = [
  ['NAME', 'by_name'],
  ['DESIGNER', 'by_designer'],
  ['PLAYERS', 'players_number'],
  ['TIME', 'time'],
  ['AGE', 'age'],
  ['RANK', 'rank'],
  ['RATING', 'rating'],
  ['WEIGHT', 'weight'],
  ['MY_RATING', 'my_rating_bgg'],
  ['COUNT_PLAYS', 'plays'],
  ['LAST_GAMES', 'last_games'],
  ['LAST_PLAY', 'last_play'],
];

/**
 * Which games of the collection show, and in which order. Everything acts at once, so that the list
 * beside the sheet answers. A choice that takes the place of a search empties its field.
 */
export function FilterMyGamesDialog({ onClearSearch }: { onClearSearch: () => void }) {
  const texts = useTexts();
  const model = useViewModel(GameContainerViewModel);
  const { filter, order, orderAsc, searchAll, searchTypes, showExpansion } = model;
  return (
    <SideSheet title={texts.text('filter')} closesOnTapBeside>
      <div className={css.filters}>
        <TagFilter
          tags={model.selectedTags}
          knownTags={model.tags}
          onChanged={tags => {
            // The text goes first, then the tags change. The promise is dropped with void, so the
            // sheet stays usable and waits for nothing.
            onClearSearch();
            void model.changeTags(tags);
          }}
        />
        <Choices title={texts.text('search')}>
          {orders.slice(0, 2).map(([field, name]) => (
            <Choice
              key={field}
              text={texts.text(name)}
              selected={filter === field}
              onPressed={() => {
                // The field decides whether the text is compared with names or with people, so a
                // text typed for one would be looked for in the other after the switch.
                onClearSearch();
                void model.changeFilterField(field);
              }}
            />
          ))}
        </Choices>
        <Limit
          title={texts.text('players_number')}
          value={model.numberOfPlayersFilter}
          max={8}
          onChanged={model.changePlayersFilter}
        />
        <Limit
          title={texts.text('time')}
          value={model.timeFilter}
          max={240}
          // A thumb cannot hit single minutes, and one too few leaves out every game of an hour.
          step={15}
          format={minutes => texts.replaceText('minutes_count', '0', minutes)}
          onChanged={model.changeTimeFilter}
        />
        <Limit
          title={texts.text('age')}
          value={model.ageFilter}
          max={18}
          onChanged={model.changeAgeFilter}
        />
        <Choices title={texts.text('collection')}>
          {SearchGameType.map(type => (
            <Choice
              key={type}
              text={texts.text(searchGameTypes[type].text)}
              selected={type === 'ALL' ? searchAll : searchTypes.includes(type)}
              onPressed={() => {
                // ALL goes through the same toggle as the single types, but its mark comes from
                // searchAll, as the others are looked up in searchTypes.
                onClearSearch();
                void model.toggleSearchType(type);
              }}
            />
          ))}
        </Choices>
        <Choices title={texts.text('expansion')}>
          <Choice
            text={texts.text('show_expansions')}
            selected={showExpansion}
            onPressed={model.toggleShowExpansion}
          />
        </Choices>
        <Choices title={texts.text('sort_by')}>
          {orders.map(([field, name]) => (
            <Choice
              key={field}
              text={texts.text(name)}
              selected={order === field}
              onPressed={() => model.changeOrderField(field)}
            />
          ))}
        </Choices>
        <Choices>
          <Choice
            text={texts.text('asc')}
            selected={orderAsc}
            onPressed={() => model.changeOrderAsc(true)}
          />
          <Choice
            text={texts.text('desc')}
            selected={!orderAsc}
            onPressed={() => model.changeOrderAsc(false)}
          />
        </Choices>
      </div>
    </SideSheet>
  );
}

type LimitProps = {
  title: string;
  value: number;
  max: number;
  /**
   * The distance between two values of the slider, 1 if left out. With 15 and a max of 240 the
   * time goes 0, 15, 30 and so on up to 240.
   */
  step?: number;
  /**
   * Not asked for 0, which reads as no filter instead. If left out, the plain number shows.
   */
  format?: (value: number) => string;
  /**
   * Gets the value once the thumb is let go, not those it passes on the way.
   */
  onChanged: (value: number) => void;
};

/** A number that games have to fit; at 0 every game does. */
function Limit({ title, value, max, step = 1, format = String, onChanged }: LimitProps) {
  const texts = useTexts();
  // Ties the slider to its heading for screen readers. Several limits stand on the same sheet, so
  // each needs an id of its own.
  const id = useId();
  // The list follows when the finger lets go: to read it at every step would make the slider stick.
  const [moving, setMoving] = useState<number | null>(null);
  // While the thumb moves, its own value wins over the one of the model. This needs ?? because 0
  // is a real position: dragged from 60 to 0, moving is 0 and 0 shows, where || would fall back to
  // 60.
  const shown = moving ?? value;
  // Used for the visible text and for aria-valuetext, so that both say the same. At 0 it gives the
  // text for no filter, at 45 whatever format makes of 45.
  const say = (number: number) => (number === 0 ? texts.text('no_filter') : format(number));
  return (
    <div>
      <div className={css.limit}>
        <ChoicesHeading id={id}>{title}</ChoicesHeading>
        <Typography variant="normal">{say(shown)}</Typography>
      </div>
      <Slider
        aria-labelledby={id}
        aria-valuetext={say(shown)}
        value={shown}
        max={max}
        step={step}
        onChanged={setMoving}
        onChosen={chosen => {
          // Gives the lead back to the value of the model. If moving stayed set, the slider would
          // keep its last position even when the limit is removed elsewhere.
          setMoving(null);
          onChanged(chosen);
        }}
      />
    </div>
  );
}
