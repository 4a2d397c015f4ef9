/*
 * Checks that overlapping reloads on one store respect the order in which they started, whatever
 * the order of their answers. Each call gets a promise that the test settles by hand.
 */
import { configureStore } from '@reduxjs/toolkit';
import { expect, test } from 'vitest';
import { reload } from '#/lists/reload';
import { testPlayer } from '#/models/test_records';
import { appReducer } from '#/store/app_state';
import { LoadPlayersAction } from '#/store/players';

test('of two overlapping reloads the older answer never replaces the newer one', async () => {
  const store = configureStore({ reducer: appReducer });
  const shown = () => store.getState().players.players[0]?.name;
  const start = () => {
    // Replaced at once, as a promise runs its executor synchronously; the returned `answer` is the
    // real resolver.
    let answer = (_: Promise<string>) => {};
    const name = new Promise<string>(resolve => {
      answer = resolve;
    });
    const read = async () => [testPlayer(1, { name: await name })];
    return { answer, done: reload({ store }, read, LoadPlayersAction) };
  };
  const [first, second, third, fourth] = [start(), start(), start(), start()] as const;

  second.answer(Promise.resolve('second'));
  await second.done;
  first.answer(Promise.resolve('first'));
  await first.done;
  expect(shown()).toBe('second');

  fourth.answer(Promise.reject(new Error('The disk is broken')));
  await expect(fourth.done).rejects.toThrow('broken');
  // The failed fourth reload has shown nothing, so the third is still newer than the second and
  // may replace it.
  third.answer(Promise.resolve('third'));
  await third.done;
  expect(shown()).toBe('third');
});
