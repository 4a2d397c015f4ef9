import type { App } from '#/app/app';
import { askBgg, type Problem } from '#/lists/ask_bgg';
import type { AppState } from '#/store/app_state';
import { LoadMechanicsAction } from '#/store/mechanics';

/** The mechanics of the games that the user owns. BGG knows them, so the first time takes a while. */
export const MechanicsDialogViewModel = {
  select: ({ mechanics, collectionBGG }: AppState) => ({
    ...mechanics,
    isSignedIn: collectionBGG.logged,
  }),

  operations: (app: App) => ({
    async load(): Promise<Problem> {
      const games = await app.repository.gamesService.getGames();
      const owned = games.filter(({ own, expansion }) => own === 1 && expansion !== 1);
      const bggIds = owned.flatMap(({ bggId }) => bggId || []);
      return askBgg(app, () => app.bgg.getMecanics(bggIds), LoadMechanicsAction);
    },
  }),
};
