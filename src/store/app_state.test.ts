/*
 * Sends each action that the store's modules export through the whole reducer and expects exactly
 * one slice to be replaced. The names are collected from the modules, so a new action is covered
 * without being listed.
 */
import { expect, test } from 'vitest';
import { AppState, appReducer } from '#/store/app_state';
import { LoadPlayersLifePointMiniAppAction } from '#/store/mini_apps';

/**
 * The exported name is later used as the action's type, so the two must be equal.
 */
const actions = Object.values(
  import.meta.glob<Record<string, unknown>>(['./*.ts', '!./*.test.ts'], { eager: true }),
).flatMap(module => Object.keys(module).filter(name => /^[A-Z].*Action$/.test(name)));

/** Something in which every reducer finds what it looks for. */
const payload = Object.assign([{}], { games: [], customField: {} });

// The life points ignore whatever comes before they are started.
const state = appReducer(
  AppState.init(),
  LoadPlayersLifePointMiniAppAction({
    playId: 1,
    players: [],
    showLifeSecondary: false,
    configured: true,
  }),
);

function changedSlices(type: string): string[] {
  const next = appReducer(state, { type, payload } as { type: string });
  const slices = Object.keys(state) as (keyof AppState)[];
  return slices.filter(slice => next[slice] !== state[slice]);
}

test('every action changes its own slice and leaves the others the same objects', () => {
  // Without this, a pattern that matched nothing would let the next check pass on an empty list.
  expect(actions.length).toBeGreaterThan(300);
  expect(actions.filter(type => changedSlices(type).length !== 1)).toEqual([]);
  expect(appReducer(state, { type: 'of nobody' })).toBe(state);
});
