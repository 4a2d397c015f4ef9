import { createAction } from '@reduxjs/toolkit';
import type { GameState } from '#/models/game_state';
import type { PublisherState } from '#/models/publisher_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The page of a publisher. null stands for what has not been loaded. */
export type CurrentPublisherState = Readonly<{
  publisher: PublisherState | null;
  favorite: boolean | null;
  games: readonly GameState[] | null;
}>;

export const CurrentPublisherState = {
  init: (): CurrentPublisherState => ({ publisher: null, favorite: null, games: null }),
};

export const LoadPublisherAction = createAction<PublisherState>('LoadPublisherAction');
export const LoadPublisherGamesAction = createAction<readonly GameState[]>(
  'LoadPublisherGamesAction',
);
export const LoadPublisherFavoriteAction = createAction<boolean>('LoadPublisherFavoriteAction');

export const currentPublisherStateReducer = sliceReducer(CurrentPublisherState.init, slice =>
  slice
    .on(LoadPublisherAction, (_, publisher) => ({ ...CurrentPublisherState.init(), publisher }))
    .set(LoadPublisherGamesAction, 'games')
    .set(LoadPublisherFavoriteAction, 'favorite'),
);
