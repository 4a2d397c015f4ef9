/*
 * Drives the view models of the main screen and of More against a history and a platform in
 * memory. Both open sections through the same trail of earlier sections, so the tests can mix
 * them. What they check is the tab left in the store, or the counts that select gives.
 */
import { expect, test } from 'vitest';
import { start } from '#/app/start';
import { readAll, testApp } from '#/app/test_app';
import type { BoardgameTab } from '#/models/enumerations';
import { memoryHistory } from '#/navigation/stack_history';
import { memoryPlatform } from '#/platform/platform';
import { TabAction } from '#/store/tab';
import { MainContainerViewModel } from './main_container_view_model';
import { MoreContainerViewModel } from './more_container_view_model';

test('the back gesture leads through the last sections chosen, then out', async () => {
  const history = memoryHistory();
  const { app } = await start(memoryPlatform(), history);
  const { chooseTab } = MainContainerViewModel.operations(app);
  // PLAYS twice in a row counts once, which leaves six changes. Only the last four sections left
  // are kept: PLAYS, MORE, DASHBOARD, GAMES.
  const choices: BoardgameTab[] = [
    'GAMES',
    'PLAYS',
    'PLAYS',
    'MORE',
    'DASHBOARD',
    'GAMES',
    'PLAYS',
  ];
  for (const tab of choices) chooseTab(tab);
  const shown: BoardgameTab[] = [];
  while (history.depth() > 0) {
    await history.gesture(-1);
    // The section changes in a promise callback after the gesture, so the tab is read one timer
    // later.
    await new Promise(resolve => setTimeout(resolve));
    shown.push(app.store.getState().tab);
  }
  expect(shown).toEqual(['GAMES', 'DASHBOARD', 'MORE', 'PLAYS']);
});

test('the arrow of a section leads to where it was opened, also from a tile of the home page', async () => {
  const { app } = await start(memoryPlatform(), memoryHistory());
  const { closeTab } = MainContainerViewModel.operations(app);
  MoreContainerViewModel.operations(app).changeTab('LEAGUES');
  closeTab();
  await expect.poll(() => app.store.getState().tab).toBe('DASHBOARD');
  // After a restart in a section nobody knows where it was opened.
  app.store.dispatch(TabAction('LEAGUES'));
  // The trail is empty again and a bare dispatch adds nothing to it, so this opens MORE at once.
  closeTab();
  expect(app.store.getState().tab).toBe('MORE');
});

test('how much there is in a section is not said before it has been counted', async () => {
  const app = await testApp();
  const counts = () => {
    const { sections, countPlays } = MoreContainerViewModel.select(app.store.getState());
    return [sections.find(({ tab }) => tab === 'PLAYERS')?.count, countPlays];
  };
  expect(counts()).toEqual([null, null]);
  await readAll(app, MoreContainerViewModel);
  expect(counts()).toEqual([0, 0]);
});
