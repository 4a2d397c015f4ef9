/*
 * Checks the order rule of latest with four questions that are all asked before the first answer
 * comes, and are then answered as second, first, fourth and third.
 */
import { legacy_createStore } from 'redux';
import { expect, test } from 'vitest';
import { latest } from '#/lists/latest';
import { testPlayer } from '#/models/test_records';
import { appReducer } from '#/store/app_state';
import { LoadPlayersAction } from '#/store/players';

test('of two overlapping answers the older one never replaces the newer', async () => {
  const store = legacy_createStore(appReducer);
  const shown = () => store.getState().players.players?.[0]?.name;
  const start = () => {
    // The executor of a promise runs at once, so the real resolve has replaced this placeholder
    // before start returns.
    let answer = (_: Promise<string>) => {};
    const name = new Promise<string>(resolve => {
      answer = resolve;
    });
    const show = latest(store);
    const done = name.then(found => show(LoadPlayersAction([testPlayer(1, { name: found })])));
    return { answer, done };
  };
  const [first, second, third, fourth] = [start(), start(), start(), start()] as const;

  second.answer(Promise.resolve('second'));
  await second.done;
  first.answer(Promise.resolve('first'));
  await first.done;
  expect(shown()).toBe('second');

  // A failed answer never calls show, so the number of the second stays the last one shown and the
  // third, being newer, still gets through.
  fourth.answer(Promise.reject(new Error('The disk is broken')));
  await expect(fourth.done).rejects.toThrow('broken');
  third.answer(Promise.resolve('third'));
  await third.done;
  expect(shown()).toBe('third');
});
