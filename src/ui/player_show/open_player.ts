import type { App } from '#/app/app';
import type { PlayerState } from '#/models/player_state';
import { LoadCurrentPlayerAction, LoadCurrentPlayerOnlyPlaysAction } from '#/store/current_player';

/** Opens the page of a player who is shown somewhere. */
export function openPlayer({ store, navigator }: App, player: PlayerState): void {
  store.dispatch(LoadCurrentPlayerAction(player));
  void navigator.push('/player');
}

/** Opens the same page for the plays of everybody. */
export function openAllPlays({ store, navigator }: App): void {
  store.dispatch(LoadCurrentPlayerOnlyPlaysAction());
  void navigator.push('/player');
}
