import { createAction } from '@reduxjs/toolkit';
import type { GameState } from '#/models/game_state';
import type { CountdownAppState } from '#/models/miniapps/countdown_app_state';
import type { FestForOdinCard } from '#/models/miniapps/fest_for_odin_card';
import type { GrandAustriaHotelCard } from '#/models/miniapps/grand_austria_hotel_card';
import type {
  LifePointMiniAppState,
  LifePointPlayerMiniAppState,
} from '#/models/miniapps/life_point_mini_app_state';
import type { MiniApp } from '#/models/miniapps/mini_app';
import type { MiniAppGamesState } from '#/models/miniapps/mini_app_games_state';
import type { NekoSyndicatePointPlayerMiniAppState } from '#/models/miniapps/neko_syndicate_point_mini_app_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The tools for the table. */
export type MiniAppsState = Readonly<{
  apps: readonly MiniApp[];
  /** Those that the tools are for, as far as the log or BGG knows them. */
  games: readonly GameState[];
  /** The id of the tool that is being explained. */
  onlyInPlayAppSelected: string | null;
  /** Saved, as are the life points, the score sheets and the countdown. */
  miniAppGames: MiniAppGamesState;
  grandAustriaHotelCards: readonly GrandAustriaHotelCard[];
  festForOdinCards: readonly FestForOdinCard[];
  lifePointMiniApp: LifePointMiniAppState | null;
  nekoSyndicatePointMiniApp: readonly NekoSyndicatePointPlayerMiniAppState[];
  countDownMiniApp: CountdownAppState;
}>;

export const MiniAppsState = {
  init: (): MiniAppsState => ({
    apps: [],
    games: [],
    onlyInPlayAppSelected: null,
    miniAppGames: { miniApps: [] },
    grandAustriaHotelCards: [],
    festForOdinCards: [],
    lifePointMiniApp: null,
    nekoSyndicatePointMiniApp: [],
    countDownMiniApp: { duration: 30, soundAtTheEnd: false, endsAt: null, left: null },
  }),
};

type GameOfMiniApp = Readonly<{ miniAppId: string; bggId: number }>;
/** The anonymous player may sit there twice: only the position tells who is meant. */
type PointsOfPlayer = Readonly<{ position: number; amount: number }>;

export const LoadMiniAppsAction = createAction<readonly MiniApp[]>('LoadMiniAppsAction');
export const LoadMiniAppGamesAction = createAction<readonly GameState[]>('LoadMiniAppGamesAction');
export const LoadOnlyInPlayAppSelectedAction = createAction<string>(
  'LoadOnlyInPlayAppSelectedAction',
);
export const AddGameToMiniAppAction = createAction<GameOfMiniApp>('AddGameToMiniAppAction');
export const RemoveGameToMiniAppAction = createAction<GameOfMiniApp>('RemoveGameToMiniAppAction');
export const LoadGranAustriaHotelCardsAction = createAction<readonly GrandAustriaHotelCard[]>(
  'LoadGranAustriaHotelCardsAction',
);
export const LoadFestForOdinCardsAction = createAction<readonly FestForOdinCard[]>(
  'LoadFestForOdinCardsAction',
);
/** Replaces the life points as a whole, as does taking back a change. */
export const LoadPlayersLifePointMiniAppAction = createAction<LifePointMiniAppState>(
  'LoadPlayersLifePointMiniAppAction',
);
/** These two add to what the player has. */
export const LoadHeroLifePointMiniAppAction = createAction<PointsOfPlayer>(
  'LoadHeroLifePointMiniAppAction',
);
export const LoadSecondaryLifePointMiniAppAction = createAction<PointsOfPlayer>(
  'LoadSecondaryLifePointMiniAppAction',
);
/** One player's score sheet. */
export const ChangePlayerNekoSyndicateMiniAppAction =
  createAction<NekoSyndicatePointPlayerMiniAppState>('ChangePlayerNekoSyndicateMiniAppAction');
/** The plays for which somebody counted are gone. */
export const ForgetCountsMiniAppsAction = createAction('ForgetCountsMiniAppsAction');
/** Seconds. */
export const LoadDurationCountDownAction = createAction<number>('LoadDurationCountDownAction');
/** Starts, pauses or resets the countdown. */
export const RunCountDownAction =
  createAction<Pick<CountdownAppState, 'endsAt' | 'left'>>('RunCountDownAction');

/** Those of the last evenings: whoever corrects a play finds its sheets as they were. */
const keptSheets = 50;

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

const changeLife = (
  state: MiniAppsState,
  position: number,
  change: (entry: LifePointPlayerMiniAppState) => Partial<LifePointPlayerMiniAppState>,
): MiniAppsState => {
  const life = state.lifePointMiniApp;
  if (!life) return state;
  const players = life.players.map((entry, index) =>
    index === position ? { ...entry, ...change(entry) } : entry,
  );
  return { ...state, lifePointMiniApp: { ...life, players } };
};

export const miniAppsStateReducer = sliceReducer(MiniAppsState.init, slice =>
  slice
    .set(LoadMiniAppsAction, 'apps')
    .set(LoadMiniAppGamesAction, 'games')
    .set(LoadOnlyInPlayAppSelectedAction, 'onlyInPlayAppSelected')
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
    .set(LoadPlayersLifePointMiniAppAction, 'lifePointMiniApp')
    .on(LoadHeroLifePointMiniAppAction, (state, { position, amount }) =>
      changeLife(state, position, ({ lifeHero }) => ({ lifeHero: lifeHero + amount })),
    )
    .on(LoadSecondaryLifePointMiniAppAction, (state, { position, amount }) =>
      changeLife(state, position, ({ lifeSecondary }) => ({
        lifeSecondary: lifeSecondary + amount,
      })),
    )
    .on(ChangePlayerNekoSyndicateMiniAppAction, (state, sheet) => ({
      ...state,
      nekoSyndicatePointMiniApp: [
        ...state.nekoSyndicatePointMiniApp.filter(({ resultId }) => resultId !== sheet.resultId),
        sheet,
      ].slice(-keptSheets),
    }))
    .on(ForgetCountsMiniAppsAction, state => ({
      ...state,
      lifePointMiniApp: null,
      nekoSyndicatePointMiniApp: [],
    }))
    .on(LoadDurationCountDownAction, (state, duration) => ({
      ...state,
      countDownMiniApp: { ...state.countDownMiniApp, duration },
    }))
    .on(RunCountDownAction, (state, run) => ({
      ...state,
      countDownMiniApp: { ...state.countDownMiniApp, ...run },
    })),
);
