/*
 * Holds a filter of three sliders and one choice, applies it to the collection at each change and
 * shows how many games remain. The button draws from exactly those remaining games and closes the
 * dialog with what was drawn. The filter lives only in this component, so it starts afresh each
 * time the dialog is mounted. Title, description and button text come from the caller, which lets
 * the same dialog serve different purposes.
 */
import { useId, useMemo, useState } from 'react';
import { type App, useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { useReading } from '#/app/use_reading';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { StoredGame } from '#/models/game_state';
import { readCollection } from '#/modules/collection';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { Button } from '#/ui/widgets/elements/buttons';
import { Slider } from '#/ui/widgets/elements/slider';
import { Typography } from '#/ui/widgets/elements/typography';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import css from '#/ui/widgets/games/filter_games_dialog.module.css';
import {
  drawGames,
  findPlayableGames,
  type RandomGameFilter,
} from '#/ui/widgets/games/viewmodels/random_games';
import { Choice, Choices } from '#/ui/widgets/inputs/choices';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  close: Close<readonly StoredGame[]>;
  title: TextKey;
  description: TextKey;
  buttonText: TextKey;
};

/**
 * Stands outside the component so that it stays the same function from one render to the next.
 */
const readGames = (app: App) => readCollection(app, { onlyVisible: false });

/** Narrows the collection down to what could be played now. Its result is some of these, by lot. */
export function FilterGamesDialog({ close, title, description, buttonText }: Props) {
  const texts = useTexts();
  const [games] = useReading(['BoardGame'], readGames);
  // Zero is the start of each slider and means no limit, so at first only the ownership narrows
  // the list.
  const [filter, setFilter] = useState<RandomGameFilter>({
    players: 0,
    time: 0,
    age: 0,
    onlyOwned: true,
  });
  // Until the collection has been read an empty array stands in, which leaves nothing found and
  // keeps the button disabled. The count, the button and the draw share this one result, so they
  // cannot disagree.
  const found = useMemo(() => findPlayableGames(games ?? [], filter), [games, filter]);
  // Overwrites only the given fields: change({ time: 45 }) keeps players, age and onlyOwned. It
  // builds on the filter of the current render, so fields that change together belong in one call;
  // a second call in the same event would undo the first.
  const change = (changes: Partial<RandomGameFilter>) => setFilter({ ...filter, ...changes });
  return (
    <SideSheet title={texts.text(title)}>
      <ScrollBox>
        <div className={css.filters}>
          <div role="status" className={css.found}>
            <Label quiet padding={8}>
              {games
                ? texts.replaceSomeText('games_selected_of_max', {
                    '%%games%%': found.length,
                    '%%max%%': games.length,
                  })
                : texts.text('loading')}
            </Label>
            <Typography variant="small" align="center">
              {texts.text(description)}
            </Typography>
          </div>
          <Limit
            label="players_number"
            value={filter.players}
            max={8}
            onChanged={players => change({ players })}
          />
          <Limit
            label="time"
            value={filter.time}
            max={240}
            step={15}
            text={minutes => texts.replaceText('minutes_count', '0', minutes)}
            onChanged={time => change({ time })}
          />
          <Limit label="age" value={filter.age} max={18} onChanged={age => change({ age })} />
          <Choices title={texts.text('collection')}>
            <Choice
              text={texts.text('all')}
              selected={!filter.onlyOwned}
              onPressed={() => change({ onlyOwned: false })}
            />
            <Choice
              text={texts.text('own')}
              selected={filter.onlyOwned}
              onPressed={() => change({ onlyOwned: true })}
            />
          </Choices>
        </div>
      </ScrollBox>
      <Button
        variant="contained"
        disabled={found.length === 0}
        onClick={() => close(drawGames(found))}
        className={css.draw}
      >
        {texts.text(buttonText)}
      </Button>
    </SideSheet>
  );
}

/**
 * The slider runs from zero to max. With max 240 and step 15 the time has 16 settings above zero.
 * The text function is asked only for values other than zero.
 */
type LimitProps = {
  label: TextKey;
  value: number;
  max: number;
  step?: number;
  text?: (value: number) => string;
  onChanged: (value: number) => void;
};

/** At its start the slider sets no limit. */
function Limit({ label, value, max, step = 1, text = String, onChanged }: LimitProps) {
  const { texts } = useApp();
  const id = useId();
  // The same words go into the heading and into aria-valuetext, so a screen reader announces the
  // missing limit too instead of a bare 0.
  const shown = value === 0 ? texts.text('no_filter') : text(value);
  return (
    <div>
      <Typography id={id} variant="headline5" component="div">
        {texts.withValue(label, shown)}
      </Typography>
      <Slider
        aria-labelledby={id}
        aria-valuetext={shown}
        value={value}
        max={max}
        step={step}
        onChanged={onChanged}
      />
    </div>
  );
}
