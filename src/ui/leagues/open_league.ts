import type { App } from '#/app/app';
import type { LeagueState } from '#/models/league_state';

/** Opens the page of a league that is shown somewhere. */
export const openLeague = ({ navigator }: App, league: LeagueState): void =>
  void navigator.push('/league', league);
