import { CollectionState } from '#/models/collection_state';
import type { StoredGame } from '#/models/game_state';
import type { InfoRangePlays } from '#/models/info_range_plays';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import { defineSlice } from '#/store/define_slice';

export type DashboardState = Readonly<{
  /** Until all of it has been read for the first time, or again after another log took its place. */
  loading: boolean;
  collection: CollectionState;
  /** The last plays, newest first. */
  plays: readonly PlayState[];
  activeMetting: MettingState | null;
  /** null until they have been read. */
  playsInMetting: readonly PlayState[] | null;
  playersMetting: readonly PlayerScore[];
  /** The game nights that have not begun. */
  pendingMettings: readonly MettingState[];
  generalInfoRangePlays: InfoRangePlays | null;
  sixMonthsInfoRangePlays: InfoRangePlays | null;
  oneMonthInfoRangePlays: InfoRangePlays | null;
  /** Owned games that were never played. */
  shelfOfShameGames: readonly StoredGame[];
  tenMorePlayedGames: readonly StoredGame[];
  /** How many games the owner has played this year. */
  gamesThisYear: number;
}>;

export const DashboardState = {
  init: (): DashboardState => ({
    loading: true,
    collection: CollectionState.init(),
    plays: [],
    activeMetting: null,
    playsInMetting: null,
    pendingMettings: [],
    playersMetting: [],
    generalInfoRangePlays: null,
    sixMonthsInfoRangePlays: null,
    oneMonthInfoRangePlays: null,
    shelfOfShameGames: [],
    tenMorePlayedGames: [],
    gamesThisYear: 0,
  }),
};

const slice = defineSlice(DashboardState.init);

export const LoadingDashboardAction = slice.set('LoadingDashboardAction', 'loading');
export const LoadCollectionAction = slice.set('LoadCollectionAction', 'collection');
export const LoadLastPlaysDashboardAction = slice.set('LoadLastPlaysDashboardAction', 'plays');
export const LoadActiveMettingInDashboardAction = slice.set(
  'LoadActiveMettingInDashboardAction',
  'activeMetting',
);
export const LoadPendingMettingsInDashboardAction = slice.set(
  'LoadPendingMettingsInDashboardAction',
  'pendingMettings',
);
export const LoadPlaysMettingInDashboardAction = slice.set(
  'LoadPlaysMettingInDashboardAction',
  'playsInMetting',
);
export const LoadPlayersMettingInDashboardAction = slice.set(
  'LoadPlayersMettingInDashboardAction',
  'playersMetting',
);
export const LoadGeneralInfoRangePlaysAction = slice.set(
  'LoadGeneralInfoRangePlaysAction',
  'generalInfoRangePlays',
);
export const LoadSixMonthsInfoRangePlaysAction = slice.set(
  'LoadSixMonthsInfoRangePlaysAction',
  'sixMonthsInfoRangePlays',
);
export const LoadOneMonthInfoRangePlaysAction = slice.set(
  'LoadOneMonthInfoRangePlaysAction',
  'oneMonthInfoRangePlays',
);
export const LoadShelfOfShameGamesDashboardAction = slice.set(
  'LoadShelfOfShameGamesDashboardAction',
  'shelfOfShameGames',
);
export const LoadTenMorePlayedGamesDashboardAction = slice.set(
  'LoadTenMorePlayedGamesDashboardAction',
  'tenMorePlayedGames',
);
/** The next start would show the games and plays of a deleted log until it has read the new one. */
export const ForgetLogDashboardAction = slice.on('ForgetLogDashboardAction', state => ({
  ...state,
  plays: [],
  activeMetting: null,
  playsInMetting: null,
  playersMetting: [],
  pendingMettings: [],
  shelfOfShameGames: [],
  tenMorePlayedGames: [],
  gamesThisYear: 0,
}));
export const LoadGamesThisYearAction = slice.set('LoadGamesThisYearAction', 'gamesThisYear');

export const dashboardStateReducer = slice.reducer;
