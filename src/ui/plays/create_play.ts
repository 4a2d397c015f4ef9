import type { App } from '#/app/app';
import { ClearNewPlayAction } from '#/store/new_play';

/** Opens the form of a new play. */
export function createPlay({ store, navigator }: App): void {
  store.dispatch(ClearNewPlayAction({ game: null, metting: null }));
  navigator.push('/new-play');
}
