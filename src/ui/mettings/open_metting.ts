import type { App } from '#/app/app';
import type { MettingState } from '#/models/metting_state';

/** Opens the page of a game night that is shown somewhere. */
export const openMetting = ({ navigator }: App, metting: MettingState): void =>
  void navigator.push('/metting', metting);
