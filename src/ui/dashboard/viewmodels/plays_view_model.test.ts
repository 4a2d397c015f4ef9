/*
 * Runs the plays part of the home page against a restored log: offering, starting and finishing
 * game nights, and repeating the last play. Operations write to the database, so the tests call
 * readAll before they look at the store through shown. The clock stands at noon on 10 March 2024,
 * and the dates in the rows are chosen around it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { GameState } from '#/models/game_state';
import type { Values } from '#/models/repository/record';
import { testBackup } from '#/services/backup/test_backup';
import { LoadActiveMettingInDashboardAction } from '#/store/dashboard';
import { LoadMettingsAction } from '#/store/mettings';
import { PlaysViewModel } from './plays_view_model';

let app: Awaited<ReturnType<typeof testApp>>;

/**
 * The given values come last, so a test can override the defaults, such as active or finished.
 */
const metting = (name: string, initialDate: string | null, values: Values = {}) => ({
  name,
  initialDate,
  players: '1,2',
  games: '1',
  active: 0,
  finished: 0,
  ...values,
});

beforeEach(async () => {
  // Only Date is faked. Timers stay real, so asynchronous work that waits for them still goes on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
});
afterEach(() => {
  // The fake clock would otherwise stay in place after the test.
  vi.useRealTimers();
});

/**
 * Each log has one play, won by Zoe with 3 points the evening before. The tests of repeatPlay need
 * it as the last play, with a result that the copy must not take over.
 */
const restore = async (mettings: readonly Values[]) => {
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Attic' },
      ],
      players: [{ name: 'Zoe' }, { name: 'Adam' }],
      plays: [{ id: 1, gameId: 1, playDate: '2024-03-09 20:00:00' }],
      playersPlays: [{ playId: 1, playerId: 1, score: 3, winner: 1 }],
      mettings,
    }),
  );
  await readAll(app, PlaysViewModel);
};
const shown = () => PlaysViewModel.select(app.store.getState());

// The limit is noon: 11:00 has passed and 20:00 has not. The night that is over has an early date
// too, so it is the finished flag that keeps it out.
test.each([
  ['one that should have begun', [metting('Due', '2024-03-10 11:00:00')], true],
  ['one without a date', [metting('Some day', null)], true],
  ['none that begins this evening', [metting('Tonight', '2024-03-10 20:00:00')], false],
  ['none that is over', [metting('Over', '2024-03-01', { finished: 1 })], false],
])('offers to begin %s', async (_, mettings, isOffered) => {
  await restore(mettings);
  expect(shown().hasPendingMettings).toBe(isOffered);
});

test('a game night from its beginning over a quick play to its end', async () => {
  await restore([
    metting('Due', '2024-03-10 11:00:00'),
    metting('Tonight', '2024-03-10 20:00:00'),
    metting('Next week', '2024-03-17 20:00:00'),
  ]);
  const { getPendingMettings, activateMetting, createMettingPlay, finishMetting } =
    PlaysViewModel.operations(app);
  // The list reaches 24 hours ahead, to noon on 11 March. That takes in tonight at 20:00 but not
  // the night of 17 March.
  const offered = getPendingMettings();
  expect(offered.map(({ name }) => name)).toEqual(['Due', 'Tonight']);

  // Both are activated in turn, and the last one, Tonight, is the one that stays active.
  for (const choice of offered) await activateMetting(choice);
  await readAll(app, PlaysViewModel);
  const { activeMetting } = shown();
  // Attic is not among the games of the night, which has only game 1, so this play has to add it.
  const attic = await app.repository.gamesService.getGameById(2);
  if (!activeMetting || !attic) throw new Error('No game night is active');
  const saving = createMettingPlay(activeMetting, GameState.fromRepository(attic));
  // Looked at before the promise is awaited: the flag must be up as soon as the call is made, and
  // down again once the play is saved.
  expect(shown().isAddingPlay).toBe(true);
  expect(await saving).toMatchObject({ game: { name: 'Attic' } });
  await readAll(app, PlaysViewModel);
  expect(shown()).toMatchObject({
    activeMetting: { name: 'Tonight', games: [{ name: 'Harbour' }, { name: 'Attic' }] },
    playsInMetting: [{ game: { name: 'Attic' }, players: [{}, {}] }],
    isAddingPlay: false,
  });

  // This object was read before Attic was added and still lists Harbour alone. Finishing must not
  // write that older list back.
  await finishMetting(activeMetting);
  await readAll(app, PlaysViewModel);
  expect(shown().activeMetting).toBeNull();
  const rows = await app.repository.mettingsService.getMettings();
  // The game that was added meanwhile stays with it.
  expect(rows.find(({ name }) => name === 'Tonight')).toMatchObject({ finished: 1, games: '1,2' });
});

test('a double tap repeats the last play once', async () => {
  await restore([]);
  const { repeatPlay } = PlaysViewModel.operations(app);
  const [play] = shown().plays;
  if (!play) throw new Error('No play is shown');
  // The second call starts while the first is still running, so oneAtATime gives it undefined
  // instead of another copy.
  const [copy, nothing] = await Promise.all([repeatPlay(play), repeatPlay(play)]);
  expect(nothing).toBeUndefined();
  await readAll(app, PlaysViewModel);
  // The copy comes first, with the time of the fake clock, and its player has neither score nor
  // winner yet.
  expect(shown().plays).toMatchObject([
    { playDate: '2024-03-10 12:00:00', players: [{ score: null, winner: null }] },
    { id: play.id },
  ]);
  expect(copy?.id).toBe(shown().plays[0]?.id);
});

test('a play that is no longer the last one is not played again', async () => {
  await restore([]);
  const { repeatPlay } = PlaysViewModel.operations(app);
  const [shownBefore] = shown().plays;
  if (!shownBefore) throw new Error('No play is shown');
  // The copy is dated noon on 10 March, later than the play of the evening before, and so becomes
  // the last play. The next call still passes the older one and finds a different id.
  const newer = await repeatPlay(shownBefore);
  expect(await repeatPlay(shownBefore)).toBeUndefined();
  await readAll(app, PlaysViewModel);
  expect(shown().plays.map(({ id }) => id)).toEqual([newer?.id, shownBefore.id]);
});

test('a new play belongs to the active game night, whatever the home page still shows', async () => {
  await restore([metting('Tonight', '2024-03-10 11:00:00', { active: 1 })]);
  // This puts the store in the state of a fresh start. The null in mettings is what makes
  // getActiveMetting read the database before it answers; the null on the dashboard would be the
  // wrong answer.
  app.store.dispatch(LoadActiveMettingInDashboardAction(null));
  app.store.dispatch(LoadMettingsAction(null));
  const { getActiveMetting } = PlaysViewModel.operations(app);
  expect(await getActiveMetting()).toMatchObject({ name: 'Tonight' });
  // The flag is raised during that read and has to be lowered afterwards.
  expect(shown().isAddingPlay).toBe(false);
});
