/*
 * Lays out the statistics of one player, or of all plays when the model has no player. The
 * container hands header, summary, tabs and menu to StatisticsPage, which calls back with the
 * chosen tab and the sorted games. Figures come ready from the model, while the list of plays is
 * read by its own view model inside the plays tab. The absence of a player also takes away what
 * depends on winning: the share of wins, the bar and the victories tab.
 */
import { useMemo } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { manipulateColor } from '#/extensions/color';
import { toTotalTime } from '#/extensions/int';
import { getPlaysWonBy, sum } from '#/extensions/list';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { PlayerState } from '#/models/player_state';
import { ResData } from '#/res/res_data';
import css from '#/ui/player_show/player_show_container.module.css';
import {
  PlayerFiguresViewModel,
  PlayerPlaysViewModel,
  type PlayerShowModel,
} from '#/ui/player_show/viewmodels/player_show_container_view_model';
import { BarPlaysBackground } from '#/ui/widgets/decoration/bar_plays_background';
import { HexagonBackground } from '#/ui/widgets/decoration/hexagon_background';
import { Typography } from '#/ui/widgets/elements/typography';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { PlayerAvatar, TextAvatar } from '#/ui/widgets/players/avatars';
import { Meeple } from '#/ui/widgets/players/meeple';
import { PlayRows } from '#/ui/widgets/plays/play_rows';
import { Figures } from '#/ui/widgets/statistics/figures';
import { NothingPlayed } from '#/ui/widgets/statistics/nothing_played';
import { PeriodButton } from '#/ui/widgets/statistics/period_button';
import { PlayedGames } from '#/ui/widgets/statistics/played_games';
import { PlaysChart } from '#/ui/widgets/statistics/plays_chart';
import { StatisticsPage } from '#/ui/widgets/statistics/statistics_page';

type Props = { model: PlayerShowModel; color: string };
type PageProps = Props & { menu: readonly AnimatedButtonContent[] };

/** Totals of a player's plays in a period; without a player, those of all plays. */
export function PlayerShowContainer({ model, color, menu }: PageProps) {
  const texts = useTexts();
  const { player, infoPlayer, infoGames, playRange } = model;
  // A player with an empty name gets the text for missing information, so the heading is not
  // blank.
  const title = player
    ? noInfoIfIsEmpty(texts, PlayerState.getName(texts, player))
    : texts.text('stats_all_plays');
  // The shared title names the player and the period for somebody else, while the user's own page
  // and that of all plays use a general title for the period. The page counts as loading until
  // infoPlayer is there; an infoPlayer with zero plays is a finished result.
  return (
    <StatisticsPage
      color={color}
      headerColor={manipulateColor(color, 0.8)}
      title={title}
      header={
        player ? (
          <PlayerAvatar player={player} size={104} showMe borderColor="#ffffff" />
        ) : (
          <span
            role="img"
            aria-label={texts.replaceText('count_plays', '0', infoPlayer?.playsCount ?? 0)}
          >
            <TextAvatar
              text={String(infoPlayer?.playsCount ?? '')}
              color={manipulateColor(color, 0.6)}
              size={96}
            />
          </span>
        )
      }
      summary={<Summary model={model} color={color} title={title} />}
      infoGames={infoGames}
      order={model.playerGamesSort}
      leftOut={model.leftOut}
      shareTitle={
        player && !player.me
          ? `${title} – ${ResData.getPlayRangeLabel(texts, playRange)}`
          : ResData.getPlaysTitle(texts, playRange)
      }
      tabs={player ? ['info', 'games', 'plays', 'victories'] : ['info', 'games', 'plays']}
      menu={menu}
      figures={PlayerFiguresViewModel}
      playRange={playRange}
      loading={infoPlayer === null}
    >
      {(tab, sortedGames) => {
        // Both conditions are needed. When each play of the period is left out of the statistics,
        // infoGames is empty but leftOut is above zero, and the tabs stay so that those plays can
        // still be found in the list.
        if (infoGames.length === 0 && model.leftOut === 0) {
          return <NothingPlayed {...model} />;
        }
        if (tab === 'info') return <InfoTab model={model} color={color} />;
        // The list uses sortedGames from StatisticsPage and not infoGames of the model, which need
        // not be in the chosen order.
        if (tab === 'games') {
          return (
            <PlayedGames
              infoGames={sortedGames}
              order={model.playerGamesSort}
              hIndex={model.hIndex}
              color={color}
              onOrder={model.changeGamesSort}
              onTap={model.openGame}
            />
          );
        }
        // The plays and the victories share this component. The key makes React build it anew when
        // the tab changes, so nothing such as local state is carried from one list to the other.
        return <PlaysTab key={tab} model={model} onlyWon={tab === 'victories'} />;
      }}
    </StatisticsPage>
  );
}

/**
 * Shows the name and the period button in both uses of the page. The hexagon needs a player, and
 * the bar needs a player with at least one play.
 */
function Summary({ model, color, title }: Props & { title: string }) {
  const texts = useTexts();
  const { player, infoPlayer, playRange, changePeriod } = model;
  // While infoPlayer is null both counts are 0, which gives a dash for the share and no bar.
  // Otherwise the share is cut and not rounded: 2 wins in 3 plays give 66%, and 199 in 200 give
  // 99%, so 100% means that no play was lost.
  const { playsCount = 0, playsWin = 0 } = infoPlayer ?? {};
  return (
    <>
      <div className={css.head}>
        {player && (
          <HexagonBackground color={color} radius={38}>
            <Typography variant="extrabig" component="div" className={css.wins}>
              {playsCount === 0 ? '-' : `${Math.trunc((playsWin * 100) / playsCount)}%`}
            </Typography>
            <Typography variant="nano" component="div" className={css.wins}>
              {texts.text('won_share')}
            </Typography>
          </HexagonBackground>
        )}
        <div className={css.names}>
          <Typography variant="titleGame" component="h1">
            {title}
          </Typography>
          {player?.bggUsername && (
            <Typography
              variant="normal"
              component="div"
              role="img"
              aria-label={texts.withValue('username_bgg', player.bggUsername)}
              className={css.username}
            >
              <Meeple size={16} />
              {player.bggUsername}
            </Typography>
          )}
        </div>
      </div>
      <PeriodButton range={playRange} color={color} onChanged={changePeriod} />
      {player && playsCount > 0 && (
        <div className={css.bar}>
          <BarPlaysBackground plays={playsCount} wins={playsWin} color={color} />
        </div>
      )}
    </>
  );
}

/**
 * The figures come from the period's games and places, and an h-index that is not there yet
 * appears as 0. The chart reads the plays of a bar through readPlays, so it does not depend on the
 * list in the plays tab.
 */
function InfoTab({ model, color }: Props) {
  const texts = useTexts();
  const { player, infoGames, locationIds, hIndex, rangeDates, openPlay } = model;
  // Adds the playing time of the games, in minutes, before it is put into words.
  const minutes = sum(infoGames.map(({ timePlayed }) => timePlayed));
  return (
    <>
      <Figures
        figures={[
          [texts.text('h_index'), hIndex ?? 0],
          [texts.text('games'), infoGames.length],
          [texts.text('locations'), locationIds.length],
          [texts.text('played_time'), toTotalTime(texts, minutes)],
        ]}
      />
      <PlaysChart
        rangeDates={rangeDates}
        readPlays={model.readPlays}
        color={color}
        hasWins={player !== null}
        onPlay={openPlay}
      />
    </>
  );
}

/**
 * With onlyWon, the note about missing wins needs an empty list and no win in infoPlayer. If
 * infoPlayer counts 2 wins and neither has arrived, an empty list is shown until they do, instead
 * of a wrong note.
 */
function PlaysTab({ model, onlyWon }: { model: PlayerShowModel; onlyWon: boolean }) {
  const { player, infoPlayer, openPlay } = model;
  // The plays are not part of the model that is passed in, because they arrive separately from the
  // totals and can grow while the tab is open.
  const { plays } = useViewModel(PlayerPlaysViewModel);
  // The filtered list is kept until the plays, the tab or the player change, so other renders do
  // not filter again. Without a player the plays are passed on as they are.
  const shown = useMemo(
    () => (onlyWon && player ? getPlaysWonBy(plays, player) : plays),
    [plays, onlyWon, player],
  );
  // Older plays, with the first win among them, may still be on their way.
  return onlyWon && shown.length === 0 && !infoPlayer?.playsWin ? (
    <NothingPlayed onlyWins {...model} />
  ) : (
    <PlayRows plays={shown} onTap={openPlay} />
  );
}
