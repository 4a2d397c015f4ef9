import type { PlayerState } from '#/models/player_state';
import { defineSlice } from '#/store/define_slice';

const slice = defineSlice<PlayerState | null>(() => null);

/** The player who owns this device; null while no player of the log is marked so. */
export const MeAction = slice.on('MeAction', (_, player: PlayerState | null) => player);

export const meStateReducer = slice.reducer;
