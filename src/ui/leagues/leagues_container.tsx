/*
 * Shows the list of leagues in one of three states: loading, empty with a button to the form of a
 * new league, or a long list of cards. The list comes from the view model in the order in which it
 * is stored there, and a tap on a card opens its page.
 */
import { useCallback } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import type { LeagueState } from '#/models/league_state';
import { ResIcons } from '#/res/res_icons';
import { LeagueItem, leagueItemHeight } from '#/ui/leagues/league_item';
import css from '#/ui/leagues/leagues_container.module.css';
import { openLeague } from '#/ui/leagues/open_league';
import { LeaguesContainerViewModel } from '#/ui/leagues/viewmodels/leagues_container_view_model';
import { Button } from '#/ui/widgets/elements/buttons';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { LongList } from '#/ui/widgets/lists/long_list';

/** The leagues with how far they have come, the completed ones at the end. */
export function LeaguesContainer() {
  const app = useApp();
  const { leagues } = useViewModel(LeaguesContainerViewModel);
  // The function keeps its identity between renderings as long as app is the same, so LongList
  // does not get a new child function each time.
  const draw = useCallback(
    (league: LeagueState) => <LeagueItem league={league} onTap={() => openLeague(app, league)} />,
    [app],
  );
  // Null means that the leagues have not been read yet. This check has to precede the one for
  // length, which would fail on null.
  if (leagues === null) return <Loading />;
  if (leagues.length === 0) {
    return (
      <Message message={app.texts.text('empty_leagues_message')} picture={ResIcons.league}>
        <Button variant="contained" onClick={() => app.navigator.push('/new-league')}>
          {app.texts.text('new_league')}
        </Button>
      </Message>
    );
  }
  return (
    <ScrollBox>
      <div className={css.leagues}>
        <LongList items={leagues} rowHeight={leagueItemHeight} gap={12} rowKey={({ id }) => id}>
          {draw}
        </LongList>
      </div>
    </ScrollBox>
  );
}
