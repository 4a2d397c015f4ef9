import { createAction } from '@reduxjs/toolkit';
import { CollectionState } from '#/models/collection_state';
import type { StoredGame } from '#/models/game_state';
import type { InfoRangePlays } from '#/models/info_range_plays';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import type { PlayerScore } from '#/models/player_score';
import type { SimpleBoardGame } from '#/models/simple_board_game';
import { sliceReducer } from '#/store/slice_reducer';

export type DashboardState = Readonly<{
  /** Until the log has been read for the first time. */
  loading: boolean;
  collection: CollectionState;
  /** The last plays, newest first. */
  plays: readonly PlayState[];
  activeMetting: MettingState | null;
  playsInMetting: readonly PlayState[];
  playersMetting: readonly PlayerScore[];
  generalInfoRangePlays: InfoRangePlays | null;
  sixMonthsInfoRangePlays: InfoRangePlays | null;
  oneMonthInfoRangePlays: InfoRangePlays | null;
  /** Owned games that were never played. */
  shelfOfShameGames: readonly StoredGame[];
  tenMorePlayedGames: readonly StoredGame[];
  /** What the owner of the device has played: how many games, and those of them with a cover. */
  gamesThisYear: Readonly<{ count: number; games: readonly SimpleBoardGame[] }>;
}>;

export const DashboardState = {
  init: (): DashboardState => ({
    loading: true,
    collection: CollectionState.init(),
    plays: [],
    activeMetting: null,
    playsInMetting: [],
    playersMetting: [],
    generalInfoRangePlays: null,
    sixMonthsInfoRangePlays: null,
    oneMonthInfoRangePlays: null,
    shelfOfShameGames: [],
    tenMorePlayedGames: [],
    gamesThisYear: { count: 0, games: [] },
  }),
};

export const LoadingDashboardAction = createAction<boolean>('LoadingDashboardAction');
export const LoadCollectionAction = createAction<CollectionState>('LoadCollectionAction');
export const LoadLastPlaysDashboardAction = createAction<readonly PlayState[]>(
  'LoadLastPlaysDashboardAction',
);
export const LoadActiveMettingInDashboardAction = createAction<MettingState>(
  'LoadActiveMettingInDashboardAction',
);
export const LoadDeleteActiveMettingInDashboardAction = createAction(
  'LoadDeleteActiveMettingInDashboardAction',
);
export const LoadPlaysMettingInDashboardAction = createAction<readonly PlayState[]>(
  'LoadPlaysMettingInDashboardAction',
);
export const LoadPlayersMettingInDashboardAction = createAction<readonly PlayerScore[]>(
  'LoadPlayersMettingInDashboardAction',
);
export const LoadGeneralInfoRangePlaysAction = createAction<InfoRangePlays>(
  'LoadGeneralInfoRangePlaysAction',
);
export const LoadSixMonthsInfoRangePlaysAction = createAction<InfoRangePlays>(
  'LoadSixMonthsInfoRangePlaysAction',
);
export const LoadOneMonthInfoRangePlaysAction = createAction<InfoRangePlays>(
  'LoadOneMonthInfoRangePlaysAction',
);
export const LoadShelfOfShameGamesDashboardAction = createAction<readonly StoredGame[]>(
  'LoadShelfOfShameGamesDashboardAction',
);
export const LoadTenMorePlayedGamesDashboardAction = createAction<readonly StoredGame[]>(
  'LoadTenMorePlayedGamesDashboardAction',
);
export const LoadGamesThisYearAction =
  createAction<DashboardState['gamesThisYear']>('LoadGamesThisYearAction');

export const dashboardStateReducer = sliceReducer(DashboardState.init, slice =>
  slice
    .set(LoadingDashboardAction, 'loading')
    .set(LoadCollectionAction, 'collection')
    .set(LoadLastPlaysDashboardAction, 'plays')
    .set(LoadActiveMettingInDashboardAction, 'activeMetting')
    .on(LoadDeleteActiveMettingInDashboardAction, state => ({
      ...state,
      activeMetting: null,
      playsInMetting: [],
      playersMetting: [],
    }))
    .set(LoadPlaysMettingInDashboardAction, 'playsInMetting')
    .set(LoadPlayersMettingInDashboardAction, 'playersMetting')
    .set(LoadGeneralInfoRangePlaysAction, 'generalInfoRangePlays')
    .set(LoadSixMonthsInfoRangePlaysAction, 'sixMonthsInfoRangePlays')
    .set(LoadOneMonthInfoRangePlaysAction, 'oneMonthInfoRangePlays')
    .set(LoadShelfOfShameGamesDashboardAction, 'shelfOfShameGames')
    .set(LoadTenMorePlayedGamesDashboardAction, 'tenMorePlayedGames')
    .set(LoadGamesThisYearAction, 'gamesThisYear'),
);
