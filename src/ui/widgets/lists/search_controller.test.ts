/*
 * Checks on fake timers which typed texts reach the search callback, and when. Each test gets its
 * own controller from `searchBox`, which collects the texts searched for.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SearchBGGController } from '#/ui/widgets/lists/search_controller';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function searchBox(minLength = 0) {
  const controller = new SearchBGGController();
  const searches: string[] = [];
  const type = (...texts: string[]) => {
    for (const text of texts) {
      // The time passes before each text, 1 ms short of the pause of 500, so the search for the
      // text before is still waiting when the next one replaces it.
      vi.advanceTimersByTime(499);
      controller.type(text, minLength, typed => searches.push(typed));
    }
  };
  return { controller, searches, type };
}

test('a search starts once, half a second after the last letter', () => {
  const { searches, type } = searchBox();
  type('c', 'ca', 'cat');
  vi.advanceTimersByTime(499);
  expect(searches).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(searches).toEqual(['cat']);
});

test('a text that is too short starts no search, and takes back the one before it', () => {
  const { searches, type } = searchBox(3);
  type('cat', 'ca');
  vi.runAllTimers();
  expect(searches).toEqual([]);
  type('');
  vi.runAllTimers();
  // 'ca' has 2 letters of the 3 needed, while the empty text is exempt from the minimum.
  expect(searches).toEqual(['']);
});

test('a box that its screen empties does not search for what was typed just before', () => {
  const { controller, searches, type } = searchBox();
  const shown: string[] = [];
  controller.subscribe(() => shown.push(controller.text));
  type('cat');
  controller.clear();
  vi.runAllTimers();
  expect(shown).toEqual(['cat', '']);
  expect(searches).toEqual([]);
});
