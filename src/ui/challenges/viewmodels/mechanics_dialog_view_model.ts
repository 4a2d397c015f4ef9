import type { App } from '#/app/app';
import { reload } from '#/lists/reload';
import type { AppState } from '#/store/app_state';
import { LoadMechanicsAction } from '#/store/mechanics';

/** The mechanics of the games that the user owns. BGG knows them, so the first time takes a while. */
export const MechanicsDialogViewModel = {
  select: ({ mechanics }: AppState) => mechanics,

  operations: (app: App) => ({
    load: () =>
      reload(
        app,
        async () => {
          const games = await app.repository.gamesService.getGames();
          const owned = games.filter(({ own, expansion }) => own === 1 && expansion !== 1);
          return app.bgg.getMecanics(owned.flatMap(({ bggId }) => bggId || []));
        },
        LoadMechanicsAction,
      ),
  }),
};
