import type { App } from '#/app/app';
import type { PlayerState } from '#/models/player_state';

/** Opens the page of a player who is shown somewhere. */
export const openPlayer = ({ navigator }: App, player: PlayerState): void =>
  void navigator.push('/player', player);

/** Opens the same page for the plays of everybody. */
export const openAllPlays = ({ navigator }: App): void => void navigator.push('/player', null);
