/*
 * Checks how the expansions of a base game reach the dialog, with a fake BGG and new services
 * before each test. `open` prepares three expansions that the log knows in different ways, and
 * `show` keeps the latest list that `loadExpansions` hands over.
 */
import { beforeEach, expect, test } from 'vitest';
import { eventually } from '#/async/test_eventually';
import type { GameState } from '#/models/game_state';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { getOrAddGame } from '#/modules/stored_game';
import { bggForTests } from '../../../../../fake_bgg/test_bgg';
import { ExpansionsDialogViewModel } from './expansions_dialog_view_model';

const service = await bggForTests();
let app: TestServices;

beforeEach(async () => {
  app = await testServices(service.newClient);
});

const BASE = 1;
const IN_COLLECTION = 2;
/**
 * Stored but not visible, so it must be offered without an id, just like UNKNOWN.
 */
const HIDDEN = 3;
const UNKNOWN = 4;

let shown: readonly GameState[];
const show = (expansions: readonly GameState[]) => {
  shown = expansions;
};

async function open() {
  // Comes before the storing, because the list without BGG is picked by the stored expansion flag.
  for (const id of [IN_COLLECTION, HIDDEN, UNKNOWN]) {
    const expansion = { baseId: BASE, type: 'boardgameexpansion' };
    Object.assign(service.bgg.world.games.get(id) ?? {}, expansion);
  }
  const mine = await getOrAddGame(app, IN_COLLECTION);
  await getOrAddGame(app, HIDDEN);
  // A newly added game is not visible; this line alone sets IN_COLLECTION apart from HIDDEN.
  await app.repository.gamesService.updateGameVisible(mine?.id ?? 0, true);
  const { loadExpansions } = ExpansionsDialogViewModel.operations(app);
  return { loadExpansions, mine };
}

test('shows names at once, then years and pictures; only those of the collection have an id', async () => {
  const { loadExpansions, mine } = await open();
  expect(await loadExpansions(BASE, show)).toBeNull();
  // Looks only at the three games, whatever else BASE has. `ofThese` reads `shown` at each call,
  // since the second list replaces the first.
  const names = [IN_COLLECTION, HIDDEN, UNKNOWN].map(id => service.bgg.world.games.get(id)?.name);
  const ofThese = () => shown.filter(({ name }) => names.includes(name));
  expect(ofThese()).toMatchObject([
    { bggId: IN_COLLECTION, id: mine?.id },
    { bggId: HIDDEN, id: null },
    { bggId: UNKNOWN, id: null, yearPublished: null },
  ]);
  const details = () =>
    expect(ofThese()[2]).toMatchObject({
      name: names[2],
      yearPublished: service.bgg.world.games.get(UNKNOWN)?.year,
      urlThumb: expect.stringContaining('http'),
    });
  // `loadExpansions` returns without waiting for the details, so the test has to.
  await eventually(details);
});

test('without BGG, the user learns why there is little, and chooses from the collection', async () => {
  const { loadExpansions, mine } = await open();
  // Set after `open`, whose own requests could otherwise use up the failure.
  service.bgg.next({ match: '/xmlapi2/thing', status: 503 });
  expect(await loadExpansions(BASE, show)).toBe('bgg_no_answer');
  expect(shown).toMatchObject([{ id: mine?.id, bggId: IN_COLLECTION }]);
});
