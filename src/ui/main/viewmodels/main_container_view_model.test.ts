import { expect, test } from 'vitest';
import { start } from '#/app/start';
import type { BoardgameTab } from '#/models/enumerations';
import { memoryHistory } from '#/navigation/stack_history';
import { memoryPlatform } from '#/platform/platform';
import { MainContainerViewModel } from './main_container_view_model';

test('the back gesture leads through the last sections chosen, then out', async () => {
  const history = memoryHistory();
  const { app } = await start(memoryPlatform(), history);
  const { chooseTab } = MainContainerViewModel.operations(app);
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
    await new Promise(resolve => setTimeout(resolve));
    shown.push(app.store.getState().tab);
  }
  expect(shown).toEqual(['GAMES', 'DASHBOARD', 'MORE', 'PLAYS']);
});
