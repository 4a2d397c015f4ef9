import type { App } from '#/app/app';
import type { PlayState } from '#/models/play_state';

/** Opens the page of a play that is shown somewhere. */
export const openPlay = ({ navigator }: App, play: PlayState): void =>
  void navigator.push('/play', play);
