import type { App } from '#/app/app';

/** Opens the form of a new play. */
export const openNewPlay = ({ navigator }: App): void =>
  void navigator.push('/new-play', { game: null, metting: null });
