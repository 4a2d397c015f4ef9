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
import { defineSlice } from '#/store/define_slice';

/** The tools for the table. */
export type MiniAppsState = Readonly<{
  /** null until they have been read, as are their games and the cards. */
  apps: readonly MiniApp[] | null;
  /** The games that the tools are for, as far as the log or BGG knows them. */
  games: readonly GameState[] | null;
  /** The id of the tool that is being explained. */
  onlyInPlayAppSelected: string | null;
  /** Saved, as are the life points, the score sheets and the countdown. */
  miniAppGames: MiniAppGamesState;
  grandAustriaHotelCards: readonly GrandAustriaHotelCard[] | null;
  festForOdinCards: readonly FestForOdinCard[] | null;
  lifePointMiniApp: LifePointMiniAppState | null;
  nekoSyndicatePointMiniApp: readonly NekoSyndicatePointPlayerMiniAppState[];
  countDownMiniApp: CountdownAppState;
}>;

export const MiniAppsState = {
  init: (): MiniAppsState => ({
    apps: null,
    games: null,
    onlyInPlayAppSelected: null,
    miniAppGames: { miniApps: [] },
    grandAustriaHotelCards: null,
    festForOdinCards: null,
    lifePointMiniApp: null,
    nekoSyndicatePointMiniApp: [],
    countDownMiniApp: { duration: 30, soundAtTheEnd: false, endsAt: null, left: null },
  }),
};

type GameOfMiniApp = Readonly<{ miniAppId: string; bggId: number }>;
/** The anonymous player may sit there twice: only the position tells who is meant. */
type PointsOfPlayer = Readonly<{ position: number; amount: number }>;

const slice = defineSlice(MiniAppsState.init);

export const LoadMiniAppsAction = slice.set('LoadMiniAppsAction', 'apps');
export const LoadMiniAppGamesAction = slice.set('LoadMiniAppGamesAction', 'games');
export const LoadOnlyInPlayAppSelectedAction = slice.set(
  'LoadOnlyInPlayAppSelectedAction',
  'onlyInPlayAppSelected',
);
export const AddGameToMiniAppAction = slice.on(
  'AddGameToMiniAppAction',
  (state, game: GameOfMiniApp) => ({
    ...state,
    miniAppGames: addGame(state.miniAppGames, game),
  }),
);
export const RemoveGameToMiniAppAction = slice.on(
  'RemoveGameToMiniAppAction',
  (state, game: GameOfMiniApp) => ({
    ...state,
    miniAppGames: removeGame(state.miniAppGames, game),
  }),
);
export const LoadGranAustriaHotelCardsAction = slice.set(
  'LoadGranAustriaHotelCardsAction',
  'grandAustriaHotelCards',
);
export const LoadFestForOdinCardsAction = slice.set(
  'LoadFestForOdinCardsAction',
  'festForOdinCards',
);
/** Replaces the life points as a whole, as does taking back a change. */
export const LoadPlayersLifePointMiniAppAction = slice.set(
  'LoadPlayersLifePointMiniAppAction',
  'lifePointMiniApp',
);
/** This action and the next one add `amount` to the player's points. */
export const LoadHeroLifePointMiniAppAction = slice.on(
  'LoadHeroLifePointMiniAppAction',
  (state, { position, amount }: PointsOfPlayer) =>
    changeLife(state, position, ({ lifeHero }) => ({ lifeHero: lifeHero + amount })),
);
export const LoadSecondaryLifePointMiniAppAction = slice.on(
  'LoadSecondaryLifePointMiniAppAction',
  (state, { position, amount }: PointsOfPlayer) =>
    changeLife(state, position, ({ lifeSecondary }) => ({
      lifeSecondary: lifeSecondary + amount,
    })),
);
/** One player's score sheet. */
export const ChangePlayerNekoSyndicateMiniAppAction = slice.on(
  'ChangePlayerNekoSyndicateMiniAppAction',
  (state, sheet: NekoSyndicatePointPlayerMiniAppState) => ({
    ...state,
    nekoSyndicatePointMiniApp: [
      ...state.nekoSyndicatePointMiniApp.filter(({ resultId }) => resultId !== sheet.resultId),
      sheet,
    ].slice(-keptSheets),
  }),
);
/** The plays for which somebody counted are gone. */
export const ForgetCountsMiniAppsAction = slice.on('ForgetCountsMiniAppsAction', state => ({
  ...state,
  lifePointMiniApp: null,
  nekoSyndicatePointMiniApp: [],
}));
/** Seconds. */
export const LoadDurationCountDownAction = slice.on(
  'LoadDurationCountDownAction',
  (state, duration: number) => ({
    ...state,
    countDownMiniApp: { ...state.countDownMiniApp, duration },
  }),
);
/** Starts, pauses or resets the countdown. */
export const RunCountDownAction = slice.on(
  'RunCountDownAction',
  (state, run: Pick<CountdownAppState, 'endsAt' | 'left'>) => ({
    ...state,
    countDownMiniApp: { ...state.countDownMiniApp, ...run },
  }),
);

/** Enough for the last evenings, so that a play can be corrected with its sheets. */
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

export const miniAppsStateReducer = slice.reducer;
