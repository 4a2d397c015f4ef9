import type { App } from '#/app/app';
import { updateMiniAppList } from '#/lists/mini_apps';
import { GameState } from '#/models/game_state';
import type { MiniApp } from '#/models/miniapps/mini_app';
import type { AppState } from '#/store/app_state';
import {
  AddGameToMiniAppAction,
  LoadOnlyInPlayAppSelectedAction,
  RemoveGameToMiniAppAction,
} from '#/store/mini_apps';

/** The tools, each with its games as far as they are known. */
export const MiniAppsMainViewModel = {
  select: ({ miniApps: { apps, games } }: AppState) => ({
    apps: apps?.map(app => ({
      app,
      games: games && app.bggIds.flatMap(id => games.find(({ bggId }) => bggId === id) ?? []),
    })),
  }),

  reads: [updateMiniAppList],

  operations: ({ store }: App) => ({
    selectOnlyInPlayApp: ({ id }: MiniApp) =>
      void store.dispatch(LoadOnlyInPlayAppSelectedAction(id)),
  }),
};

/** One tool: what it is for, and the games of the user that have it. */
export const OnlyInPlayViewModel = {
  select(state: AppState) {
    const { miniAppGames, onlyInPlayAppSelected: selected } = state.miniApps;
    const shown = MiniAppsMainViewModel.select(state).apps?.find(({ app }) => app.id === selected);
    const added = miniAppGames.miniApps.find(({ miniAppId }) => miniAppId === selected);
    return {
      app: shown?.app ?? null,
      games: shown?.games ?? null,
      userAddedIds: added?.bggIds ?? [],
    };
  },

  reads: [updateMiniAppList],

  operations({ store }: App) {
    const ofTool = ({ bggId }: GameState) => ({
      miniAppId: store.getState().miniApps.onlyInPlayAppSelected ?? '',
      bggId: bggId ?? 0,
    });
    return {
      /** Tells whether that was possible: tools know games by their BGG ids. */
      addGameToApp(game: GameState): boolean {
        if (!GameState.hasBggId(game)) return false;
        store.dispatch(AddGameToMiniAppAction(ofTool(game)));
        return true;
      },

      removeGameFromApp: (game: GameState) =>
        void store.dispatch(RemoveGameToMiniAppAction(ofTool(game))),
    };
  },
};
