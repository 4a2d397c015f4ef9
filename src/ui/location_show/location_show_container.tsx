/*
 * Draws the statistics page of one location from a model that its caller has already selected.
 * StatisticsPage owns the frame and calls the function below with the current tab and the sorted
 * games. The info and games tabs work from the figures in the model, while the plays tab takes its
 * list from the store itself.
 */
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { manipulateColor } from '#/extensions/color';
import { toTotalTime } from '#/extensions/int';
import { sum } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { InfoGame } from '#/models/info_game';
import { LocationState } from '#/models/location_state';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/location_show/location_show_container.module.css';
import {
  LocationFiguresViewModel,
  LocationPlaysViewModel,
  type LocationShowModel,
} from '#/ui/location_show/viewmodels/location_show_container_view_model';
import { Typography } from '#/ui/widgets/elements/typography';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayRows } from '#/ui/widgets/plays/play_rows';
import { Figures } from '#/ui/widgets/statistics/figures';
import { NothingPlayed } from '#/ui/widgets/statistics/nothing_played';
import { PeriodButton } from '#/ui/widgets/statistics/period_button';
import { PlayedGames } from '#/ui/widgets/statistics/played_games';
import { PlaysChart } from '#/ui/widgets/statistics/plays_chart';
import { StatisticsPage } from '#/ui/widgets/statistics/statistics_page';

type Props = {
  location: LocationState;
  model: LocationShowModel;
  menu: readonly AnimatedButtonContent[];
};

/** Totals of the plays at a location. */
export function LocationShowContainer({ location, model, menu }: Props) {
  const texts = useTexts();
  const { playRange, changePeriod } = model;
  // The figures are null until they have been read. The empty list spares the code below a null
  // check, and the loading flag keeps "not read yet" apart from "nothing there".
  const infoGames = model.infoGames ?? [];
  const color = LocationState.getColor(location);
  // Title, heading and shared title use this one text, so a location without a name gets the same
  // replacement in all three.
  const name = noInfoIfIsEmpty(texts, location.name);
  return (
    <StatisticsPage
      color={color}
      headerColor={manipulateColor(color, 0.8)}
      title={name}
      header={<Icon name={ResIcons.location} size={72} />}
      summary={
        <>
          <Typography variant="titleGame" component="h1" align="center" className={css.name}>
            {name}
          </Typography>
          <PeriodButton range={playRange} color={color} onChanged={changePeriod} />
        </>
      }
      infoGames={infoGames}
      order={model.playerGamesSort}
      leftOut={model.leftOut}
      shareTitle={name}
      tabs={['info', 'games', 'plays']}
      menu={menu}
      figures={LocationFiguresViewModel}
      playRange={playRange}
      loading={model.infoGames === null}
    >
      {(tab, sortedGames) => {
        // Plays left out of the statistics count as played here. With no games in the figures but
        // leftOut at 1, the tabs are still drawn, so that play can be found in the list of plays.
        if (infoGames.length === 0 && model.leftOut === 0) {
          return <NothingPlayed {...model} />;
        }
        // Totals do not depend on order, so this tab gets the unsorted games; only the games tab
        // needs sortedGames.
        if (tab === 'info') return <InfoTab infoGames={infoGames} model={model} color={color} />;
        if (tab === 'plays') return <PlaysTab model={model} />;
        return (
          <PlayedGames
            infoGames={sortedGames}
            order={model.playerGamesSort}
            color={color}
            onOrder={model.changeGamesSort}
            onTap={model.openGame}
          />
        );
      }}
    </StatisticsPage>
  );
}

/**
 * The plays are selected in a component of their own, so that plays coming in redraw this list and
 * not the whole page.
 */
function PlaysTab({ model: { openPlay } }: { model: LocationShowModel }) {
  const { plays } = useViewModel(LocationPlaysViewModel);
  return <PlayRows plays={plays} onTap={openPlay} />;
}

type InfoProps = {
  infoGames: readonly InfoGame[];
  model: LocationShowModel;
  color: string;
};

/**
 * Adds up the games of the period. Two entries with 2 and 3 plays and times of 60 and 90 give 5
 * plays, 2 games and a time of 150 for toTotalTime. Without entries the games figure is 0.
 */
function InfoTab({ infoGames, model: { rangeDates, readPlays, openPlay }, color }: InfoProps) {
  const texts = useTexts();
  const plays = sum(infoGames.map(({ playsCount }) => playsCount));
  const minutes = sum(infoGames.map(({ timePlayed }) => timePlayed));
  return (
    <>
      <Figures
        figures={[
          [texts.text('plays'), plays],
          [texts.text('games'), infoGames.length],
          [texts.text('played_time'), toTotalTime(texts, minutes)],
        ]}
      />
      <PlaysChart rangeDates={rangeDates} readPlays={readPlays} color={color} onPlay={openPlay} />
    </>
  );
}
