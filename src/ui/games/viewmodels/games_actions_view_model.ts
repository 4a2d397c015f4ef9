import type { App } from '#/app/app';
import { GameState } from '#/models/game_state';
import { writeCsv } from '#/services/csv_service';
import type { AppState } from '#/store/app_state';
import { GamesListLayoutAction } from '#/store/preferences';

export const GamesActionsViewModel = {
  select: ({ preferences, games }: AppState) => ({
    gamesListLayout: preferences.gamesListLayout,
    hasGames: Boolean(games.games?.length),
    hasCovers: Boolean(games.games?.some(({ urlImage }) => urlImage)),
  }),

  operations: (app: App) => ({
    changeGamesListLayout() {
      const { store } = app;
      const { gamesListLayout } = store.getState().preferences;
      store.dispatch(
        GamesListLayoutAction(gamesListLayout === 'LIST' ? 'STAGGERED_GRIDVIEW' : 'LIST'),
      );
    },

    /** The covers of the games, as the filters leave them. */
    getCovers: () =>
      (app.store.getState().games.games ?? []).flatMap(
        game => GameState.toSimpleBoardGame(game) ?? [],
      ),

    /** Hands the games, as the filters leave them, over as a table. */
    async shareCsv(): Promise<void> {
      const { store, repository, platform, texts } = app;
      const { customFieldsService } = repository;
      const [fields, values] = await Promise.all([
        customFieldsService.getCustomFieldsByEntity('GAME'),
        customFieldsService.getCustomExtraDataAllGames(),
      ]);
      const file = writeCsv(texts, store.getState().games.games ?? [], fields, values);
      const result = await platform.sharing.share({ files: [file] });
      // On a slow phone the browser has forgotten the tap by now.
      if (result === 'TAP_NEEDED') platform.sharing.download(file);
    },
  }),
};
