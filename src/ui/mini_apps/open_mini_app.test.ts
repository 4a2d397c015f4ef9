/*
 * Checks which route a tool opens, from the list of tools and from a play. The callbacks write
 * into arrays, so the expectations cover the order of the calls as well as the routes.
 */
import { expect, test } from 'vitest';
import type { MiniApp } from '#/models/miniapps/mini_app';
import { goToScreen, goToScreenCheckingOnlyInPlayApp } from './open_mini_app';

/**
 * Only the id and usedOnlyFromPlay affect the route; the other fields just complete the type.
 */
const app = (id: string, usedOnlyFromPlay = false): MiniApp => ({
  id,
  name: '',
  description: '',
  bggIds: [],
  usedOnlyFromPlay,
  userCanAddGames: false,
});

/** Records the steps in their order. */
function openFromList(miniApp: MiniApp) {
  const steps: string[] = [];
  goToScreenCheckingOnlyInPlayApp(
    miniApp,
    route => steps.push(route),
    ({ id }) => steps.push(`explain ${id}`),
  );
  return steps;
}

test('the list explains the tools that only plays can use', () => {
  expect(openFromList(app('points'))).toEqual(['/mini-apps-points']);
  // The tool has to be selected before its page opens, so "explain" must come first.
  expect(openFromList(app('points', true))).toEqual(['explain points', '/only-in-play-mini-app']);
  // Every plain object inherits toString, so a lookup without a check for own keys would take this
  // id for a known tool.
  expect(openFromList(app('toString'))).toEqual([]);
});

test('a play opens the tools that only plays can use', () => {
  const opened: string[] = [];
  goToScreen(app('life-points', true), route => opened.push(route));
  goToScreen(app('unknown'), route => opened.push(route));
  expect(opened).toEqual(['/mini-apps-life-points']);
});
