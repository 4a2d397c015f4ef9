import type { App } from '#/app/app';
import { byTitle } from '#/extensions/list';
import { type Problem, problemOf } from '#/lists/ask_bgg';
import type { AppState } from '#/store/app_state';
import { LoadRuleGamesAction } from '#/store/rules';

/** The games whose rules can be asked about, by name. */
export const RulesAIContainerViewModel = {
  select: ({ rules: { items, boardGames } }: AppState) => ({
    chats: (boardGames ?? []).flatMap(game => {
      const chat = items.find(({ bggId }) => bggId === game.id);
      return chat ? { game, chat } : [];
    }),
    isLoaded: boardGames !== null,
    isOld: items.some(({ bggId }) => !boardGames?.some(({ id }) => id === bggId)),
  }),

  operations: (app: App) => ({
    /** The links name their games only by their BGG ids. */
    async loadGames(): Promise<Problem> {
      const ids = new Set(app.store.getState().rules.items.map(({ bggId }) => bggId));
      const { kept, loaded } = await app.bgg.getKeptOrLoad([...ids]);
      const games = [...kept, ...(loaded.item ?? [])];
      if (games.length > 0 || !loaded.error) {
        app.store.dispatch(LoadRuleGamesAction(games.sort(byTitle)));
      }
      return loaded.error && problemOf(loaded.error);
    },
  }),
};
