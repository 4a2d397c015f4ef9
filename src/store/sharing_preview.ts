import { createAction } from '@reduxjs/toolkit';
import type { GameState } from '#/models/game_state';
import type { SharingPreviewItem } from '#/models/sharing_preview_item';
import { sliceReducer } from '#/store/slice_reducer';

/** The photos that another application shared, until the user has said what they show. */
export type SharingPreviewState = Readonly<{ items: readonly SharingPreviewItem[] }>;

export const SharingPreviewState = {
  init: (): SharingPreviewState => ({ items: [] }),
};

export const LoadSharingPreviewFilesAction = createAction<readonly SharingPreviewItem[]>(
  'LoadSharingPreviewFilesAction',
);
export const AddImageSharingPreviewFilesAction = createAction<readonly SharingPreviewItem[]>(
  'AddImageSharingPreviewFilesAction',
);
export const LoadGameOnSharingPreviewFilesAction = createAction<
  Readonly<{ index: number; game: GameState }>
>('LoadGameOnSharingPreviewFilesAction');

export const sharingPreviewStateReducer = sliceReducer(SharingPreviewState.init, slice =>
  slice
    .set(LoadSharingPreviewFilesAction, 'items')
    .on(AddImageSharingPreviewFilesAction, (state, added) => ({
      items: [...state.items, ...added],
    }))
    .on(LoadGameOnSharingPreviewFilesAction, (state, { index, game }) => ({
      items: state.items.map((item, at) => (at === index ? { ...item, game } : item)),
    })),
);
