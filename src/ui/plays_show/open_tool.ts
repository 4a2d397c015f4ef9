/*
 * Opens a tool over the page and compares the play in the store before and after the visit. The
 * visit and the question about the winner that may follow it run as one task inside changeResults.
 */
import type { App } from '#/app/app';
import { stillHere } from '#/app/still_here';
import { goToScreen } from '#/extensions/mini_app';
import type { MiniApp } from '#/models/miniapps/mini_app';
import type { ChangeResults } from '#/ui/plays_show/use_reactions';
import { WinnersSheet } from '#/ui/plays_show/winners_sheet';
import { getNews, isWinnerOpen } from '#/ui/widgets/competition/viewmodels/standings';

/** Opens a tool for the page's play. Whoever comes back with everybody's points is asked who won. */
export const openTool = (app: App, tool: MiniApp, changeResults: ChangeResults): void =>
  goToScreen(tool, route => {
    const { navigator, store } = app;
    const isWanted = stillHere(app);
    // Read before the push, since the comparison needs the play as it was before the tool could
    // change it.
    const before = store.getState().currentPlay.play;
    void changeResults(async () => {
      await navigator.push(route);
      const after = store.getState().currentPlay.play;
      if (!isWanted() || !before || !after) return;
      if (getNews(before, after).isEntered && isWinnerOpen(before, after)) {
        await navigator.push(WinnersSheet);
      }
    });
  });
