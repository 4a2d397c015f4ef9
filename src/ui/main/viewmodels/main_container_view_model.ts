import { type App, STEP_BACK } from '#/app/app';
import { sendBoardgameTab } from '#/extensions/analytics';
import type { BoardgameTab } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { TabAction } from '#/store/tab';
import { splitSections } from '#/ui/main/sections';

/** Through so many sections the back gesture leads before it leaves the application. */
const longestWay = 4;

export const MainContainerViewModel = {
  select: ({ tab, preferences }: AppState) => ({ tab, ...splitSections(preferences) }),

  operations(app: App) {
    const { store, platform, navigator } = app;
    /** The sections chosen in the bar before the current one, the latest last. */
    let before: readonly BoardgameTab[] = [];
    let chosen: BoardgameTab = 'DASHBOARD';

    const changeTab = (tab: BoardgameTab) => {
      sendBoardgameTab(platform.analytics, tab);
      store.dispatch(TabAction(tab));
    };

    const goBack = () => {
      chosen = before.at(-1) ?? 'DASHBOARD';
      before = before.slice(0, -1);
      changeTab(chosen);
    };

    return {
      /** Nobody waits for it: the first screen goes first. */
      async open() {
        const { runOpeningChecks } = await import('#/ui/main/viewmodels/opening_checks');
        await runOpeningChecks(app);
      },
      changeTab,
      /** A choice in the bar, which the back gesture takes back. */
      chooseTab(tab: BoardgameTab) {
        if (tab === chosen && tab === store.getState().tab) return;
        const isLongest = before.length === longestWay;
        before = [...before, chosen].slice(-longestWay);
        chosen = tab;
        if (!isLongest) void navigator.push(STEP_BACK).then(goBack);
        changeTab(tab);
      },
    };
  },
};
