/*
 * Clears the stored new league before its page opens.
 */
import type { App } from '#/app/app';
import { ClearNewLeagueAction } from '#/store/new_league';

export function addLeague({ store, navigator }: App): void {
  store.dispatch(ClearNewLeagueAction());
  void navigator.push('/new-league');
}
