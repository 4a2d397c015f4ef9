import type { App } from '#/app/app';
import type { BoardgameTab } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { closeSection, openSection } from '#/ui/main/open_section';
import { splitSections } from '#/ui/main/sections';

export const MainContainerViewModel = {
  select: (state: AppState) => ({ tab: state.tab, ...splitSections(state) }),

  operations: (app: App) => ({
    /** The first screen does not wait for the checks. All other pages are loaded with them. */
    async open() {
      const { runOpeningChecks } = await import('#/ui/main/viewmodels/opening_checks');
      await runOpeningChecks(app);
    },
    chooseTab: (tab: BoardgameTab) => openSection(app, tab),
    closeTab: () => closeSection(app),
  }),
};
