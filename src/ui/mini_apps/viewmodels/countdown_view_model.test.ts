/*
 * Takes one countdown through starting, pausing, ending and resetting, with times passed in
 * instead of a real clock. Each step builds on the state that the one before left, so their order
 * matters.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { CountdownAppState } from '#/models/miniapps/countdown_app_state';
import { fromJson, toJson } from '#/store/app_document';
import { CountdownViewModel } from '#/ui/mini_apps/viewmodels/countdown_view_model';

test('the countdown goes by the clock, whoever looks', async () => {
  const { store, ...app } = await testApp();
  const { setDuration, toggle, reset, leave } = CountdownViewModel.operations({ store, ...app });
  const left = (now: number) =>
    // As after a restart.
    CountdownAppState.getLeft(
      fromJson(toJson(store.getState())).state.miniApps.countDownMiniApp,
      now,
    );

  // Only the 60 is accepted; 0 and -5 leave the duration as it is.
  for (const seconds of [60, 0, -5]) setDuration(seconds);
  expect(left(0)).toBeNull();
  toggle(1000);
  // Ten of the 60 seconds have passed since the start at 1000.
  expect(left(11_000)).toBe(50_000);
  toggle(11_000);
  expect(left(99_000)).toBe(50_000);
  toggle(100_000);
  // It went on at 100000 with 50 seconds left, so it ends at 150000 and leaving at 120000 does not
  // stop it.
  leave(120_000);
  expect(left(120_000)).toBe(30_000);
  expect(left(200_000)).toBe(0);
  toggle(200_000);
  expect(left(200_000)).toBe(60_000);
  reset();
  expect(left(200_000)).toBeNull();
  toggle(200_000);
  // This run ended at 260000, so leaving resets it: null, not 0.
  leave(300_000);
  expect(left(300_000)).toBeNull();
});
