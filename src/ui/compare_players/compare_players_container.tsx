/*
 * Draws the comparison of the chosen players, or asks for players while none are chosen. The view
 * model supplies the comparison, the period and the switch for plays of only these players; the
 * selected tab is local state. Changing the period or the switch goes through the model, and the
 * page is drawn again from the comparison it then gives. Players heads the page and Content fills
 * the selected tab.
 */
import { clsx } from 'clsx';
import { useMemo, useState } from 'react';
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { getQuantityPlays } from '#/extensions/list';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import type { Comparison } from '#/store/stat_players';
import { choosePlayers } from '#/ui/compare_players/choose_players';
import css from '#/ui/compare_players/compare_players_container.module.css';
import { ComparedGames } from '#/ui/compare_players/compared_games';
import { ComparisonStandings } from '#/ui/compare_players/comparison_standings';
import {
  ComparePlayersContainerViewModel,
  getComparedGames,
} from '#/ui/compare_players/viewmodels/compare_players_container_view_model';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { TabBar } from '#/ui/widgets/frames/tab_bar';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';
import { NoPlays } from '#/ui/widgets/plays/no_plays';
import { PlayRows } from '#/ui/widgets/plays/play_rows';
import { NothingPlayed } from '#/ui/widgets/statistics/nothing_played';
import { PeriodButton } from '#/ui/widgets/statistics/period_button';

/**
 * Each entry is at once the value of the state and the key of the tab's text, so a new tab needs a
 * text of the same name and a branch in Content.
 */
const tabs = ['info', 'games', 'plays'] as const;

/** How some players fare against each other. */
export function ComparePlayersContainer() {
  const app = useApp();
  const { texts } = app;
  const model = useViewModel(ComparePlayersContainerViewModel);
  const { idPlayers, comparison, playRange, changePeriod } = model;
  // This and the other hooks stand above the early return, since React needs them called in the
  // same order on each render.
  const [tab, selectTab] = useState<(typeof tabs)[number]>('info');
  const color = useTheme().primary;
  // Checked before the comparison, as without players there is nothing to wait for.
  if (idPlayers.length === 0) {
    return (
      <Message message={texts.text('stat_players_empty')} picture={ResIcons.players}>
        <Button variant="contained" onClick={() => choosePlayers(app)}>
          {texts.text('select_players')}
        </Button>
      </Message>
    );
  }
  // The comparison is null until it is loaded. When it has no plays, the tab bar stays and the
  // message depends on the cause: with a limited period it offers to change that. With all time
  // chosen, it offers to lift the limit to these players if that is on, and otherwise offers
  // nothing.
  return (
    <ScrollBox loaded={comparison !== null} arrangement={tab}>
      {comparison && (
        <div className={css.page}>
          <Players comparison={comparison} />
          <div className={css.choices}>
            <PeriodButton range={playRange} color={color} onChanged={changePeriod} />
            <CheckboxLabel
              label={texts.text('stats_player_only_players')}
              value={model.onlyThesePlayers}
              onChanged={model.changeOnlyThesePlayers}
            />
          </div>
          <TabBar
            tabs={tabs.map(each => [each, texts.text(each)])}
            selected={tab}
            onSelected={selectTab}
          >
            {comparison.plays.length > 0 ? (
              <Content {...model} tab={tab} comparison={comparison} />
            ) : playRange.playRange !== 'ALL' ? (
              <NothingPlayed playRange={playRange} changePeriod={changePeriod} />
            ) : (
              <NoPlays
                message="no_plays_found"
                onShowAll={
                  model.onlyThesePlayers ? () => model.changeOnlyThesePlayers(false) : null
                }
              />
            )}
          </TabBar>
        </div>
      )}
    </ScrollBox>
  );
}

/**
 * The heading with avatars, names and the number of plays. Plays outside the statistics are part
 * of that number and are told again in a line of their own, which is left out when there are none.
 */
function Players({ comparison: { players, plays } }: { comparison: Comparison }) {
  const { texts } = useApp();
  // Uses the same count as the total below, so the two numbers can be compared, which the length
  // of the list would not ensure.
  const outsideStats = getQuantityPlays(plays.filter(({ noInStats }) => noInStats));
  return (
    <div className={css.players}>
      <GroupPlayersAvatar players={players} style="LINE" size={52} />
      <Typography
        variant="big"
        component="h2"
        align="center"
        className={clsx('twoLines', css.names)}
      >
        {players.map(player => PlayerState.getName(texts, player)).join(', ')}
      </Typography>
      <Typography variant="normal">
        {texts.replaceText('count_plays', '0', getQuantityPlays(plays))}
      </Typography>
      {outsideStats > 0 && (
        <Typography variant="small" align="center">
          {texts.replaceText('count_plays_with_no_in_stats', '0', outsideStats)}
        </Typography>
      )}
    </div>
  );
}

/**
 * The two callbacks take their types from the view model, so a change of its operations shows up
 * here when types are checked.
 */
type ContentProps = { tab: (typeof tabs)[number]; comparison: Comparison } & Pick<
  ReturnType<typeof ComparePlayersContainerViewModel.operations>,
  'openGame' | 'openPlay'
>;

/**
 * Shown only when there is at least one play, which the page checks before.
 */
function Content({ tab, comparison, openGame, openPlay }: ContentProps) {
  const { plays } = comparison;
  // Grouping depends on the plays alone, so switching tabs does not repeat it. As a hook it has to
  // stay above the returns, although only the games tab uses the result.
  const games = useMemo(() => getComparedGames(plays), [plays]);
  if (tab === 'info') return <ComparisonStandings {...comparison} />;
  if (tab === 'games') return <ComparedGames games={games} onTap={openGame} />;
  return <PlayRows plays={plays} onTap={openPlay} />;
}
