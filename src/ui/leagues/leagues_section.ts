import type { App } from '#/app/app';
import { ClearNewLeagueAction } from '#/store/new_league';
import { LeaguesContainer } from '#/ui/leagues/leagues_container';
import type { Section } from '#/ui/main/sections';

function addLeague({ store, navigator }: App): void {
  store.dispatch(ClearNewLeagueAction());
  void navigator.push('/new-league');
}

export const LeaguesSection: Section = {
  View: LeaguesContainer,
  add: { label: 'new_league', run: addLeague },
};
