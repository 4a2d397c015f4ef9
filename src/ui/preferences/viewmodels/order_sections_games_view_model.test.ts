/*
 * Checks the titles of the sections offered for a game page, using the preferences that a new test
 * app starts with.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { getTitle } from '#/extensions/game_tabs';
import { OrderSectionsGamesViewModel } from '#/ui/preferences/viewmodels/order_sections_games_view_model';

test('every section that a game page can get has a name', async () => {
  const { store, texts } = await testApp();
  const { chosen, others } = OrderSectionsGamesViewModel.select(store.getState());
  // Chosen and other sections together make up all that are offered, so none is left out.
  const names = [...chosen, ...others].map(tab => getTitle(texts, tab));
  expect(names).toContain(texts.text('mechanics'));
  expect(names).not.toContain('-');
});
