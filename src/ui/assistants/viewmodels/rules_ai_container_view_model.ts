import type { App } from '#/app/app';
import type { Problem } from '#/lists/ask_bgg';
import type { AppState } from '#/store/app_state';
import { LoadRuleGamesAction } from '#/store/rules';

/** The games whose rules can be asked about, by name. */
export const RulesAIContainerViewModel = {
  select: ({ rules: { items, boardGames } }: AppState) => ({
    chats: boardGames.flatMap(game => {
      const chat = items.find(({ bggId }) => bggId === game.id);
      return chat ? { game, chat } : [];
    }),
    isLoaded: items.every(({ bggId }) => boardGames.some(({ id }) => id === bggId)),
  }),

  operations: (app: App) => ({
    /** The links name their games only by their BGG ids. */
    async loadGames(): Promise<Problem> {
      const ids = new Set(app.store.getState().rules.items.map(({ bggId }) => bggId));
      const games = await app.bgg.getBoardGamesUsingCacheIfPossible([...ids]);
      const { compare } = new Intl.Collator(app.texts.lang);
      app.store.dispatch(LoadRuleGamesAction(games.toSorted((a, b) => compare(a.name, b.name))));
      return games.length < ids.size ? 'bgg_no_answer' : null;
    },
  }),
};
