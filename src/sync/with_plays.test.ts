import { expect, test } from 'vitest';
import { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { withPlays } from '#/sync/with_plays';

test('a question about many plays names the latest five', () => {
  const plays = [3, 7, 1, 6, 2, 5].map(day => ({ gameName: 'Azul', date: `2024-03-0${day}` }));
  const texts = new BoardGamesLocalizations({ lang: 'en' }, 'en-GB');
  const days = [7, 6, 5, 3, 2].map(day => `Azul, ${day} Mar 2024`);
  expect(withPlays(texts, 'Delete them?', plays)).toBe(
    ['Delete them?', '', ...days, '…'].join('\n'),
  );
});
