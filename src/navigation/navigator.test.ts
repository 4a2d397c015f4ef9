/*
 * Drives a Navigator over the in-memory history and compares three things: the entries on the
 * stack, the result each opened entry resolves to, and the depth of the history. Each test gets
 * its own pair, so no state is shared. The stack changes at once, but steps back in the history
 * arrive later, so the depth is read after a gesture or `settled` has been awaited.
 */
import { expect, test } from 'vitest';
import { Navigator } from './navigator';
import { memoryHistory } from './stack_history';

/**
 * A timer fires only after the pending promise callbacks, and the in-memory history takes its
 * steps back in those.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

const open = () => {
  const history = memoryHistory();
  const navigator = new Navigator<string>(history, 'home');
  const shown = () => navigator.stack.map(entry => entry.content).join(' ');
  return { history, navigator, shown };
};

test('an entry hands its result to whoever opened it', async () => {
  const { history, navigator, shown } = open();
  const name = navigator.add('picker');
  expect(shown()).toBe('home picker');
  navigator.pop('Ana');
  expect(await name).toBe('Ana');
  await settled();
  expect([shown(), history.depth()]).toEqual(['home', 0]);
});

test('the back gesture closes only the topmost entry, without a result', async () => {
  const { history, navigator, shown } = open();
  const page = navigator.add('page');
  const dialog = navigator.add('dialog');
  await history.gesture(-1);
  expect(await dialog).toBeNull();
  expect(shown()).toBe('home page');
  await history.gesture(-1);
  expect(await page).toBeNull();
  expect(shown()).toBe('home');
});

test('a dialog may close and the next page open before the history has gone back', async () => {
  const { history, navigator, shown } = open();
  navigator.add('dialog');
  // The history is still at depth 1 here and its step back is pending. The next two entries are
  // pushed only once it reports 0, which ends at depth 2.
  navigator.pop();
  navigator.add('page');
  navigator.add('dialog 2');
  await settled();
  expect([shown(), history.depth()]).toEqual(['home page dialog 2', 2]);
  await history.gesture(-1);
  expect(shown()).toBe('home page');
});

test('closing an entry takes along what it opened, and closing it twice does nothing', async () => {
  const { history, navigator, shown } = open();
  const page = navigator.add('page');
  const id = navigator.stack.at(-1)?.id;
  const above = navigator.add('dialog');
  navigator.pop('saved', id);
  // The id is no longer on the stack, so the first result stands.
  navigator.pop('again', id);
  expect([await page, await above, shown()]).toEqual(['saved', null, 'home']);
  await settled();
  expect(history.depth()).toBe(0);
});

test('replacing keeps the depth, and the first page never closes', async () => {
  const { history, navigator, shown } = open();
  const wizard = navigator.add('wizard');
  navigator.addInPlace('play');
  expect(await wizard).toBeNull();
  expect([shown(), history.depth()]).toEqual(['home play', 1]);
  navigator.pop();
  // Only the root is left by now, and index 0 is not closed.
  navigator.pop();
  await settled();
  expect([shown(), history.depth()]).toEqual(['home', 0]);
});

test('a guarded entry closes when its guard agrees, or when it is done', async () => {
  const { history, navigator, shown } = open();
  const form = navigator.add('form');
  const id = navigator.stack.at(-1)?.id ?? 0;
  const release = navigator.guard(id, async () => (await navigator.add('question')) === 'leave');
  await history.gesture(-1);
  // The gesture took the history to 0. The form is kept, so its step is pushed again, and the
  // question adds the second.
  expect([shown(), history.depth()]).toEqual(['home form question', 2]);
  // Going back from the question is no consent.
  await history.gesture(-1);
  expect([shown(), history.depth()]).toEqual(['home form', 1]);
  navigator.leave(id);
  navigator.pop('leave');
  expect(await form).toBeNull();
  await settled();
  expect([shown(), history.depth()]).toEqual(['home', 0]);

  release();
  const saved = navigator.add('form');
  navigator.guard(navigator.stack.at(-1)?.id ?? 0, async () => false);
  // `pop` does not ask the guard, so even one that always refuses cannot hold back a result.
  navigator.pop('saved');
  expect(await saved).toBe('saved');
});

test('forward does not bring back what was closed', async () => {
  const { history, navigator, shown } = open();
  navigator.add('page');
  await history.gesture(-1);
  // The history moves to 1 while the stack holds only the root, so the navigator sends it back.
  await history.gesture(1);
  await settled();
  expect([shown(), history.depth()]).toEqual(['home', 0]);
});

test('after a reload the history returns to the first page', async () => {
  const history = memoryHistory();
  // Steps left over from before the reload, with no entries to match them.
  history.push(1);
  history.push(2);
  new Navigator<string>(history, 'home');
  await settled();
  expect(history.depth()).toBe(0);
});
