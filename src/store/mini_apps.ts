import { createAction } from '@reduxjs/toolkit';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { CountdownAppState } from '#/models/miniapps/countdown_app_state';
import type { FestForOdinCard } from '#/models/miniapps/fest_for_odin_card';
import type { GrandAustriaHotelCard } from '#/models/miniapps/grand_austria_hotel_card';
import type {
  LifePointMiniAppState,
  LifePointPlayerMiniAppState,
} from '#/models/miniapps/life_point_mini_app_state';
import type { MiniApp } from '#/models/miniapps/mini_app';
import type { MiniAppGamesState } from '#/models/miniapps/mini_app_games_state';
import type {
  NekoSyndicatePointLevelMiniAppState,
  NekoSyndicatePointMiniAppState,
  NekoSyndicatePointPlayerMiniAppState,
} from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import type { PointMiniAppState } from '#/models/miniapps/point_mini_app_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The tools for particular games. */
export type MiniAppsState = Readonly<{
  loading: boolean;
  apps: readonly MiniApp[];
  /** A tool that is opened from a play only, and the games that it is for. */
  onlyInPlayAppSelected: MiniApp | null;
  onlyInPlayGames: readonly BoardGame[];
  onlyInPlayLoading: boolean;
  /** Saved, as are the life points and the countdown. */
  miniAppGames: MiniAppGamesState;
  grandAustriaHotelCards: readonly GrandAustriaHotelCard[];
  festForOdinCards: readonly FestForOdinCard[];
  pointMiniApp: PointMiniAppState | null;
  lifePointMiniApp: LifePointMiniAppState | null;
  nekoSyndicatePointMiniApp: NekoSyndicatePointMiniAppState | null;
  countDownMiniApp: CountdownAppState;
}>;

export const MiniAppsState = {
  init: (): MiniAppsState => ({
    loading: false,
    apps: [],
    onlyInPlayAppSelected: null,
    onlyInPlayGames: [],
    onlyInPlayLoading: false,
    miniAppGames: { miniApps: [] },
    grandAustriaHotelCards: [],
    festForOdinCards: [],
    pointMiniApp: null,
    lifePointMiniApp: null,
    nekoSyndicatePointMiniApp: null,
    countDownMiniApp: { duration: 30, soundAtTheEnd: false },
  }),
};

type GameOfMiniApp = Readonly<{ miniAppId: string; bggId: number }>;
type PointsOfPlayer = Readonly<{ playerId: number; amount: number }>;

export const LoadingMiniAppsAction = createAction<boolean>('LoadingMiniAppsAction');
export const LoadMiniAppsAction = createAction<readonly MiniApp[]>('LoadMiniAppsAction');
export const LoadOnlyInPlayAppSelectedAction = createAction<MiniApp>(
  'LoadOnlyInPlayAppSelectedAction',
);
export const LoadOnlyInPlayGamesAction = createAction<readonly BoardGame[]>(
  'LoadOnlyInPlayGamesAction',
);
export const LoadingOnlyInPlayMiniAppsAction = createAction<boolean>(
  'LoadingOnlyInPlayMiniAppsAction',
);
export const AddGameToMiniAppAction = createAction<GameOfMiniApp>('AddGameToMiniAppAction');
export const RemoveGameToMiniAppAction = createAction<GameOfMiniApp>('RemoveGameToMiniAppAction');
export const LoadGranAustriaHotelCardsAction = createAction<readonly GrandAustriaHotelCard[]>(
  'LoadGranAustriaHotelCardsAction',
);
export const LoadFestForOdinCardsAction = createAction<readonly FestForOdinCard[]>(
  'LoadFestForOdinCardsAction',
);
export const LoadPointMiniAppAction = createAction<PointMiniAppState>('LoadPointMiniAppAction');
export const LoadPlayersLifePointMiniAppAction = createAction<
  Omit<LifePointMiniAppState, 'configured'>
>('LoadPlayersLifePointMiniAppAction');
/** These two add to what the player has; the two for all players replace it. */
export const LoadHeroLifePointMiniAppAction = createAction<PointsOfPlayer>(
  'LoadHeroLifePointMiniAppAction',
);
export const LoadSecondaryLifePointMiniAppAction = createAction<PointsOfPlayer>(
  'LoadSecondaryLifePointMiniAppAction',
);
export const LoadAllHeroLifePointMiniAppAction = createAction<number>(
  'LoadAllHeroLifePointMiniAppAction',
);
export const LoadAllSecondaryLifePointMiniAppAction = createAction<number>(
  'LoadAllSecondaryLifePointMiniAppAction',
);
export const LoadLifePointConfiguredMiniAppAction = createAction<boolean>(
  'LoadLifePointConfiguredMiniAppAction',
);
/** Detaches the life points from their play. */
export const LoadPlayIdLifePointMiniAppAction = createAction('LoadPlayIdLifePointMiniAppAction');
export const LoadShowLifeSecondaryLifePointMiniAppAction = createAction<boolean>(
  'LoadShowLifeSecondaryLifePointMiniAppAction',
);
export const LoadPlayersNekoSyndicateMiniAppAction = createAction<NekoSyndicatePointMiniAppState>(
  'LoadPlayersNekoSyndicateMiniAppAction',
);
export const ChangePlayerNekoSyndicateMiniAppAction = createAction<
  Readonly<{ playerId: number; level: 1 | 2 | 3 | 4; counts: NekoSyndicatePointLevelMiniAppState }>
>('ChangePlayerNekoSyndicateMiniAppAction');
export const ChangePlayerMissionNekoSyndicateMiniAppAction = createAction<
  Readonly<{ playerId: number; mission: 1 | 2 | 3; value: number }>
>('ChangePlayerMissionNekoSyndicateMiniAppAction');
/** Seconds. */
export const LoadDurationCountDownAction = createAction<number>('LoadDurationCountDownAction');

function addGame({ miniApps }: MiniAppGamesState, { miniAppId, bggId }: GameOfMiniApp) {
  if (!miniApps.some(app => app.miniAppId === miniAppId)) {
    return { miniApps: [...miniApps, { miniAppId, bggIds: [bggId] }] };
  }
  return {
    miniApps: miniApps.map(app =>
      app.miniAppId === miniAppId && !app.bggIds.includes(bggId)
        ? { ...app, bggIds: [...app.bggIds, bggId] }
        : app,
    ),
  };
}

const removeGame = (
  { miniApps }: MiniAppGamesState,
  { miniAppId, bggId }: GameOfMiniApp,
): MiniAppGamesState => ({
  miniApps: miniApps.map(app =>
    app.miniAppId === miniAppId ? { ...app, bggIds: app.bggIds.filter(id => id !== bggId) } : app,
  ),
});

/** The life points and the score sheet change only once they have been started. */
const changeLife = (
  state: MiniAppsState,
  change: (life: LifePointMiniAppState) => Partial<LifePointMiniAppState>,
): MiniAppsState => {
  const life = state.lifePointMiniApp;
  return life ? { ...state, lifePointMiniApp: { ...life, ...change(life) } } : state;
};

const changeLifeOfPlayers = (
  state: MiniAppsState,
  change: (entry: LifePointPlayerMiniAppState) => Partial<LifePointPlayerMiniAppState>,
) =>
  changeLife(state, ({ players }) => ({
    players: players.map(entry => ({ ...entry, ...change(entry) })),
  }));

const changeNeko = (
  state: MiniAppsState,
  playerId: number,
  change: Partial<NekoSyndicatePointPlayerMiniAppState>,
): MiniAppsState => {
  const neko = state.nekoSyndicatePointMiniApp;
  if (!neko) return state;
  const players = neko.players.map(entry =>
    entry.player.id === playerId ? { ...entry, ...change } : entry,
  );
  return { ...state, nekoSyndicatePointMiniApp: { ...neko, players } };
};

export const miniAppsStateReducer = sliceReducer(MiniAppsState.init, slice =>
  slice
    .set(LoadingMiniAppsAction, 'loading')
    .set(LoadMiniAppsAction, 'apps')
    .set(LoadOnlyInPlayAppSelectedAction, 'onlyInPlayAppSelected')
    .set(LoadOnlyInPlayGamesAction, 'onlyInPlayGames')
    .set(LoadingOnlyInPlayMiniAppsAction, 'onlyInPlayLoading')
    .on(AddGameToMiniAppAction, (state, game) => ({
      ...state,
      miniAppGames: addGame(state.miniAppGames, game),
    }))
    .on(RemoveGameToMiniAppAction, (state, game) => ({
      ...state,
      miniAppGames: removeGame(state.miniAppGames, game),
    }))
    .set(LoadGranAustriaHotelCardsAction, 'grandAustriaHotelCards')
    .set(LoadFestForOdinCardsAction, 'festForOdinCards')
    .set(LoadPointMiniAppAction, 'pointMiniApp')
    .on(LoadPlayersLifePointMiniAppAction, (state, life) => ({
      ...state,
      lifePointMiniApp: { ...life, configured: false },
    }))
    .on(LoadHeroLifePointMiniAppAction, (state, { playerId, amount }) =>
      changeLifeOfPlayers(state, ({ player, lifeHero }) => ({
        lifeHero: player.id === playerId ? lifeHero + amount : lifeHero,
      })),
    )
    .on(LoadSecondaryLifePointMiniAppAction, (state, { playerId, amount }) =>
      changeLifeOfPlayers(state, ({ player, lifeSecondary }) => ({
        lifeSecondary: player.id === playerId ? lifeSecondary + amount : lifeSecondary,
      })),
    )
    .on(LoadAllHeroLifePointMiniAppAction, (state, lifeHero) =>
      changeLifeOfPlayers(state, () => ({ lifeHero })),
    )
    .on(LoadAllSecondaryLifePointMiniAppAction, (state, lifeSecondary) =>
      changeLifeOfPlayers(state, () => ({ lifeSecondary })),
    )
    .on(LoadLifePointConfiguredMiniAppAction, (state, configured) =>
      changeLife(state, () => ({ configured })),
    )
    .on(LoadPlayIdLifePointMiniAppAction, state => changeLife(state, () => ({ playId: null })))
    .on(LoadShowLifeSecondaryLifePointMiniAppAction, (state, showLifeSecondary) =>
      changeLife(state, () => ({ showLifeSecondary })),
    )
    .set(LoadPlayersNekoSyndicateMiniAppAction, 'nekoSyndicatePointMiniApp')
    .on(ChangePlayerNekoSyndicateMiniAppAction, (state, { playerId, level, counts }) =>
      changeNeko(state, playerId, { [`level${level}`]: counts }),
    )
    .on(ChangePlayerMissionNekoSyndicateMiniAppAction, (state, { playerId, mission, value }) =>
      changeNeko(state, playerId, { [`mission${mission}`]: value }),
    )
    .on(LoadDurationCountDownAction, (state, duration) => ({
      ...state,
      countDownMiniApp: { ...state.countDownMiniApp, duration },
    })),
);
