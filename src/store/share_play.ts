import { createAction } from '@reduxjs/toolkit';
import type { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { InfoPlayerSharePlay, QRCode } from '#/models/qr_code';
import { sliceReducer } from '#/store/slice_reducer';

/** A play received from another phone, and what the user makes of its game, location and players. */
export type SharePlayState = Readonly<{
  qrCode: QRCode | null;
  game: GameState | null;
  location: LocationState | null;
  adding: boolean;
  loading: boolean;
  selectedPlayers: readonly InfoPlayerSharePlay[];
}>;

export const SharePlayState = {
  init: (): SharePlayState => ({
    qrCode: null,
    game: null,
    location: null,
    adding: false,
    loading: false,
    selectedPlayers: [],
  }),
};

export const SharePlayQRCodeAction = createAction<QRCode>('SharePlayQRCodeAction');
export const SharePlayGameAction = createAction<GameState>('SharePlayGameAction');
export const SharePlayLocationAction = createAction<LocationState | null>(
  'SharePlayLocationAction',
);
export const SharePlaySelectedPlayersAction = createAction<readonly InfoPlayerSharePlay[]>(
  'SharePlaySelectedPlayersAction',
);
export const SharePlayAddingAction = createAction<boolean>('SharePlayAddingAction');
export const SharePlayLoadingAction = createAction<boolean>('SharePlayLoadingAction');

export const sharePlayStateReducer = sliceReducer(SharePlayState.init, slice =>
  slice
    .set(SharePlayQRCodeAction, 'qrCode')
    .set(SharePlayGameAction, 'game')
    .set(SharePlayLocationAction, 'location')
    .set(SharePlaySelectedPlayersAction, 'selectedPlayers')
    .set(SharePlayAddingAction, 'adding')
    .set(SharePlayLoadingAction, 'loading'),
);
