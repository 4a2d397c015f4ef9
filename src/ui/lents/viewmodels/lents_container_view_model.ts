import type { App } from '#/app/app';
import { prepareToSearch } from '#/extensions/string';
import { updateLents } from '#/lists/lents';
import type { LentState } from '#/models/lent_state';
import type { AppState } from '#/store/app_state';
import { LoadFilteredLentsAction } from '#/store/lents';

export const LentsContainerViewModel = {
  select: ({ lents }: AppState) => lents,

  reads: [updateLents],

  operations(app: App) {
    const { store, repository } = app;
    return {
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
      },
    };
  },
};
