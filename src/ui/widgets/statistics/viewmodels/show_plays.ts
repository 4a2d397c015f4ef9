import type { PayloadAction } from '@reduxjs/toolkit';
import type { App } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import { readManyPlays } from '#/modules/read_plays';

type List = Readonly<{
  shown: () => readonly PlayState[];
  show: (plays: readonly PlayState[]) => PayloadAction<readonly PlayState[]>;
}>;

/** An empty list gets the newest plays while the others are still on their way. */
export async function showPlays(
  { store, repository }: App,
  ids: readonly number[],
  isWanted: () => boolean,
  { shown, show }: List,
): Promise<void> {
  const plays: PlayState[] = [];
  for await (const part of readManyPlays(repository, ids)) {
    if (!isWanted()) return;
    plays.push(...part);
    if (shown().length === 0) store.dispatch(show([...plays]));
  }
  if (isWanted()) store.dispatch(show(plays));
}
