import type { App } from '#/app/app';
import { prepareToSearch } from '#/extensions/string';
import { updateLents } from '#/lists/lents';
import type { LentState } from '#/models/lent_state';
import type { AppState } from '#/store/app_state';
import { LoadFilteredLentsAction, LoadingLentsAction } from '#/store/lents';

export const LentsContainerViewModel = {
  select: ({ lents }: AppState) => lents,

  operations(app: App) {
    const { store, repository } = app;
    return {
      /** Games that were shown before stay on the screen while they are read again. */
      async reload(): Promise<void> {
        const isEmpty = store.getState().lents.lents.length === 0;
        if (isEmpty) store.dispatch(LoadingLentsAction(true));
        try {
          await updateLents(app);
        } finally {
          store.dispatch(LoadingLentsAction(false));
        }
      },

      filterByText(text: string): void {
        const searched = prepareToSearch(text);
        const found = store
          .getState()
          .lents.lents.filter(({ game }) => prepareToSearch(game.name).includes(searched));
        store.dispatch(LoadFilteredLentsAction(found));
      },

      /** The game is back. */
      async deleteLent({ id }: LentState): Promise<void> {
        await repository.lentsService.deleteLentById(id);
        await updateLents(app);
      },
    };
  },
};
