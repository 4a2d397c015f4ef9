import { expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import {
  getNumbers,
  getUsualNumber,
  type ShareImageForm,
  ShareImagePlayerViewModel,
} from './share_image_player_view_model';

test.each([
  [5, [], 5],
  [6, [5], 6],
  [50, [5, 10, 15, 20, 30], 50],
  [2000, [5, 10, 15, 20, 30, 50], 50],
])('of %i games, %j or all can be drawn; %i unless the user chooses', (count, choices, usual) => {
  expect(getNumbers(count)).toEqual(choices);
  expect(getUsualNumber(count)).toBe(usual);
});

test('an emptied text is not drawn, and the signature stays for the next picture', async () => {
  const app = await testApp();
  const { remember, draw } = ShareImagePlayerViewModel.operations(app);
  const form: ShareImageForm = {
    style: 'GRID_WITH_PLAYS',
    maxItems: 5,
    title: 'Mine',
    subtitle: '',
    caption: '',
    betterQuality: true,
    padding: 10,
    showStats: true,
    dark: true,
  };
  const create = vi.spyOn(app.images, 'createPlayerImage');
  create.mockResolvedValue(new File([], 'picture.jpg'));
  const games = { covers: [], infoGames: [], games: [] };
  remember(form);
  expect((await draw(games, form)).name).toBe('picture.jpg');
  expect(create.mock.lastCall?.[2]).toMatchObject({ title: 'Mine', subtitle: null, caption: null });
  expect(ShareImagePlayerViewModel.select(app.store.getState())).toEqual({
    shareImageBetterQuality: true,
    shareImageCaption: '#Ludorin',
  });
});
