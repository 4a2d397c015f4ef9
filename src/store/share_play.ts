import type { GameState } from '#/models/game_state';
import type { LocationState } from '#/models/location_state';
import type { InfoPlayerSharePlay, QRCode } from '#/models/qr_code';
import { defineSlice } from '#/store/define_slice';

/** A play received from another phone, and what the user makes of its game, location and players. */
type SharePlayState = Readonly<{
  qrCode: QRCode | null;
  game: GameState | null;
  location: LocationState | null;
  adding: boolean;
  loading: boolean;
  selectedPlayers: readonly InfoPlayerSharePlay[];
  /** The log has a play of that game at that time: the code may have been scanned before. */
  isLogged: boolean;
}>;

const SharePlayState = {
  init: (): SharePlayState => ({
    qrCode: null,
    game: null,
    location: null,
    adding: false,
    loading: false,
    selectedPlayers: [],
    isLogged: false,
  }),
};

const slice = defineSlice(SharePlayState.init);

export const SharePlayQRCodeAction = slice.set('SharePlayQRCodeAction', 'qrCode');
export const SharePlayGameAction = slice.set('SharePlayGameAction', 'game');
export const SharePlayLocationAction = slice.set('SharePlayLocationAction', 'location');
export const SharePlaySelectedPlayersAction = slice.set(
  'SharePlaySelectedPlayersAction',
  'selectedPlayers',
);
export const SharePlayIsLoggedAction = slice.set('SharePlayIsLoggedAction', 'isLogged');
export const SharePlayAddingAction = slice.set('SharePlayAddingAction', 'adding');
export const SharePlayLoadingAction = slice.set('SharePlayLoadingAction', 'loading');

export const sharePlayStateReducer = slice.reducer;
