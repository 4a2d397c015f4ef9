/*
 * Tests the form of a challenge against a restored backup, from opening it to the row that is
 * stored. Most tests go through open, which puts a form on its own page and returns the
 * operations, or through edit, which first reads the challenge's page as its menu would. The
 * tables at the end check which forms are complete and what the templates fill in. All of it
 * depends on a fixed date, because periods and creation dates are taken from the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll, testApp } from '#/app/test_app';
import { newChallengeState } from '#/extensions/challenge_type';
import type { TemplateChoices } from '#/extensions/template_local_challenge';
import { updateChallenges } from '#/lists/challenges';
import { ChallengesNewState } from '#/models/challenges_new_state';
import type { ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import { testGame, testPlayer } from '#/models/test_records';
import { ChallengeModule } from '#/modules/challenge_module';
import { testBackup } from '#/services/backup/test_backup';
import { CurrentChallengeState } from '#/store/current_challenge';
import { ChallengeShowContainerViewModel } from './challenge_show_container_view_model';
import { ChallengesNewContainerViewModel } from './challenges_new_container_view_model';

/**
 * Made anew before each test, so deletions and edits in one test do not reach the next.
 */
let app: Awaited<ReturnType<typeof testApp>>;

// Only Date is faked, so timers that the app awaits still run. The restored records are numbered
// in their order: Harbour is game 1 and Lighthouse 2, Ana is player 1 and Bob 2, and the one
// challenge has id 1. That challenge fills many columns on purpose, so that an edit which drops
// one of them is noticed.
beforeEach(async () => {
  // A Monday.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-01-15T18:30:00') });
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { name: 'Harbour', own: 1, averageweight: 3.6 },
        { name: 'Lighthouse', own: 1 },
        { name: 'More ships', own: 1, expansion: 1 },
        { name: 'Attic', own: 0 },
      ],
      players: [{ name: 'Ana', me: 1 }, { name: 'Bob' }],
      locations: [{ name: 'Home' }],
      plays: [{ gameId: 1, playDate: '2024-01-02' }],
      playersPlays: [{ playId: 1, playerId: 1 }],
      challenges: [
        {
          name: 'Ten by ten',
          region: 'local',
          challengeType: 'games_x_times',
          createdBy: 'ana',
          createdDate: '2023-12-31 20:00:00',
          periodStart: '2024-01-01 00:00:00',
          periodEnd: '2024-12-31 00:00:00',
          gamesChallengeCount: 2,
          playsChallengeCount: 10,
          gamesFilter: '2,1',
          playersCount: '2,3',
          playersLocalIds: '2',
          locationsLocalIds: '1',
          playersBggUsernames: 'carla',
          excludeGames: 1,
          hardcoreChallenge: 1,
          autoFill: 1,
          limitUserPublic: 9,
          severId: 'x7',
          finished: 0,
        },
      ],
    }),
  );
});
// The real clock comes back after each test, also after one that moved the date itself.
afterEach(() => {
  vi.useRealTimers();
});

/**
 * The form has to be in the page's store before the operations are made, since they keep the state
 * they find as the one to compare with on saving. The check with toBe makes sure that it is this
 * very object.
 */
const open = (form: ChallengesNewState) => {
  const page = openPage(app, '/new-challenge', form);
  const { newChallenge } = page.store.getState();
  expect(newChallenge).toBe(form);
  return {
    ...ChallengesNewContainerViewModel.operations(page),
    // A function, because each change puts a new form into the store and a value read once would
    // go stale.
    form: () => ChallengesNewContainerViewModel.select(page.store.getState()).form,
  };
};

/** The form as the menu of the challenge's page opens it. */
async function edit(page: App) {
  // Reads the challenge's page again on each call, so a second edit starts from what the first one
  // saved. The form opens from app and not from page, which leaves the challenge's page in place
  // for the next read.
  await readAll(page, ChallengeShowContainerViewModel);
  const form = CurrentChallengeState.toChallengesNewState(page.store.getState().currentChallenge);
  if (!form) throw new Error('The page is not loaded');
  return open(form);
}

// The second edit must not bring back the old name, which would happen if it started from the
// challenge as the page was first opened with.
test('an edit changes what was edited, twice in a row', async () => {
  await updateChallenges(app);
  const [challenge] = app.store.getState().challenges.challenges ?? [];
  if (!challenge) throw new Error('There is no challenge');
  const page = openPage(app, '/challenge', challenge);
  // Read as a raw row, to compare later with what is stored and not with what the models make of
  // it.
  const [before] = await app.repository.challengesService.getChallenges();

  const first = await edit(page);
  first.onName('Two by ten');
  expect(await first.save()).toBe(true);
  const second = await edit(page);
  second.onPlaysCount(5);
  expect(await second.save()).toBe(true);

  // The whole row is compared, so columns that neither edit touched, such as createdDate or
  // severId, must come through both saves unchanged.
  expect(await app.repository.challengesService.getChallenges()).toEqual([
    { ...before, name: 'Two by ten', playsChallengeCount: 5 },
  ]);
});

// A name made from the goal follows the goal, and a name that the user typed stays.
test('a challenge that nobody named is called after its present goal', async () => {
  const period = { periodStart: '2024-01-01', periodEnd: '2024-01-31' };
  // Saved without a name and with the backup's challenge already stored, so this one gets id 2, by
  // which it is found below.
  await open({ ...newChallengeState('RECORD_PLAYS', 'LOCAL', null), ...period }).save();
  await updateChallenges(app);
  const challenge = app.store.getState().challenges.challenges?.find(({ id }) => id === 2);
  if (!challenge) throw new Error('There is no challenge');
  const page = openPage(app, '/challenge', challenge);
  // Each call is a complete edit: read, change, save, and then look up the stored name. Without a
  // name argument the name field is left as it was.
  const change = async (plays: number, name?: string) => {
    const form = await edit(page);
    form.onPlaysCount(plays);
    if (name) form.onName(name);
    await form.save();
    return (await app.repository.challengesService.getChallenges()).find(({ id }) => id === 2)
      ?.name;
  };
  // The stored name was the usual one for the old goal, so it is replaced by one with 20. After
  // 'Winter' is typed, the stored name differs from the usual one for 30 plays, and the change to
  // 40 leaves it alone.
  expect(await change(20)).toContain('20');
  expect(await change(30, 'Winter')).toBe('Winter');
  expect(await change(40)).toBe('Winter');
});

// Covers three templates whose names end in a player, a game and a mechanic, first when they are
// added and then after an edit.
test('a template is called after what was chosen for it, also when that changes', async () => {
  // The ids and names match the players in the backup, because the later edit reads them from the
  // repository.
  const [ana, bob] = [testPlayer(1, { name: 'Ana' }), testPlayer(2, { name: 'Bob' })];
  const period = { periodStart: '2024-01-01', periodEnd: '2024-01-31' };
  const start = async (...[template, chosen]: [TemplateLocalChallenge, Partial<TemplateChoices>]) =>
    open({ ...(await ChallengeModule.fillTemplate(app, template, chosen)), ...period }).save();
  await start('PLAY_WITH_BBF', { player: bob });
  await start('SEVEN_PLAYS', { games: [testGame(1, { name: 'Harbour' })] });
  await start('BY_MECHANIC', { games: [testGame(1)], mechanic: 'Dice Rolling' });
  // The first row is the backup's own challenge, which is left out.
  const names = async () =>
    (await app.repository.challengesService.getChallenges()).slice(1).map(({ name }) => name);
  const others = ['Seven days, one game · Harbour', 'By mechanic · Dice Rolling'];
  expect(await names()).toEqual(['Best friends forever · Bob', ...others]);

  await updateChallenges(app);
  // Swapping Bob for Ana must change the name. The other two only get a later last day, and their
  // names must stay. For the mechanic that is the harder case: it is not known after storing, so
  // the usual name becomes the goal, the stored name differs from it and is kept as the user's
  // own.
  for (const challenge of app.store.getState().challenges.challenges?.slice(1) ?? []) {
    const form = await edit(openPage(app, '/challenge', challenge));
    if (challenge.templateLocalChallenge === 'PLAY_WITH_BBF') form.onPlayers([ana]);
    else form.onPeriodDay('last', '2024-02-15');
    await form.save();
  }
  expect(await names()).toEqual(['Best friends forever · Ana', ...others]);
});

// Everything that the challenge is limited to is deleted: its one player, its one location and
// both its games. The row itself still names them.
test('a challenge whose players or games were deleted says so, and can be opened to all', async () => {
  const { gamesService, playersService, locationsService, challengesService } = app.repository;
  await playersService.deletePlayerById(2);
  await locationsService.deleteLocationById(1);
  await gamesService.deleteGameById(1);
  await gamesService.deleteGameById(2);
  await updateChallenges(app);
  const [challenge] = app.store.getState().challenges.challenges ?? [];
  if (!challenge) throw new Error('There is no challenge');
  const page = openPage(app, '/challenge', challenge);
  // Asks the page's store each time, as the answer changes between the edits.
  const isGone = () => ChallengeShowContainerViewModel.select(page.store.getState()).isGone;
  const [before] = await challengesService.getChallenges();

  const first = await edit(page);
  expect(isGone()).toBe(true);
  // The form can show no deleted games or players, so what became of those filters is held apart
  // in gone.
  expect(first.form().gone).toMatchObject({ gamesFilter: '0', playersLocalIds: '0' });
  first.onName('Two by ten');
  await first.save();
  // The deleted games and players stay in the filter: a new name makes no other plays count.
  expect(await challengesService.getChallenges()).toEqual([{ ...before, name: 'Two by ten' }]);

  // Choosing an empty list is a change, unlike leaving a list empty that was so already. It clears
  // the stored filter, and an empty filter no longer limits the challenge.
  const second = await edit(page);
  second.onGames([]);
  second.onPlayers([]);
  second.onLocations([]);
  await second.save();
  expect(await challengesService.getChallenges()).toMatchObject([
    { playersLocalIds: '', locationsLocalIds: '', gamesFilter: '' },
  ]);
  // Opened only to read the page again after the save; the form is not used.
  await edit(page);
  expect(isGone()).toBe(false);
});

// The id makes save take the way of an update, for a row that no longer exists. The form is built
// by hand because the page could not be read for it.
test('a challenge that is gone meanwhile is not edited, and the form can be saved again', async () => {
  const form = {
    ...newChallengeState('RECORD_PLAYS', 'LOCAL', null),
    id: 1,
    periodStart: '2024-01-01',
    periodEnd: '2024-01-31',
  };
  await app.repository.challengesService.deleteChallengeById(1);
  // The failure is expected, so its log is kept out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const model = open(form);
  model.onName('Nothing');
  // The error comes back as null and not as a rejection, and the flag is lowered again, without
  // which the form would stay busy.
  expect(await model.save()).toBeNull();
  expect(model.form().isAddingChallenge).toBe(false);
});

// Also shows the stored format: the days are given without a time and stored with midnight, and
// the creation date is the faked moment.
test('without a name a challenge is called by its goal', async () => {
  const model = open(newChallengeState('RECORD_PLAYS', 'LOCAL', null));
  model.onPlaysCount(12);
  model.onPeriodDay('first', '2024-02-01');
  model.onPeriodDay('last', '2024-02-29');
  await model.save();
  const rows = await app.repository.challengesService.getChallenges();
  expect(rows.at(-1)).toMatchObject({
    name: 'Log 12 plays',
    playsChallengeCount: 12,
    createdDate: '2024-01-15 18:30:00',
    periodStart: '2024-02-01 00:00:00',
    periodEnd: '2024-02-29 00:00:00',
  });
});

// All seven days are chosen at first. Taps on 0 to 5 clear them one by one, and the tap on 6 is
// refused because it would leave none.
test('one weekday always stays', () => {
  const model = open(newChallengeState('RECORD_PLAYS_DAYS', 'LOCAL', null));
  for (let day = 0; day < 7; day++) model.onWeekday(day);
  expect(model.form().recordPlaysDays.indexOf(true)).toBe(6);
});

const [one, two] = [testGame(1), testGame(2)];
/**
 * Monday is first, so only the last place is set.
 */
const sundays = [false, false, false, false, false, false, true];

// Each row changes a form that has a period of one month. Two chosen games, for instance, are not
// enough for GAMES_X_TIMES until gamesChallengeCount is 2, while RECORD_PLAYS takes them as they
// are. For the weekdays the period must reach a chosen day: 2024-01-06 is a Saturday and too early
// for Sundays, 2024-01-07 is the first Sunday.
test.each<[ChallengeType, Partial<ChallengesNewState>, boolean]>([
  ['GAMES_X_TIMES', {}, true],
  ['GAMES_X_TIMES', { periodEnd: null }, false],
  ['GAMES_X_TIMES', { gamesSelected: [one, two] }, false],
  ['GAMES_X_TIMES', { gamesSelected: [one, two], gamesChallengeCount: 2 }, true],
  ['GAMES_X_TIMES', { playsChallengeCount: 0 }, false],
  ['RECORD_PLAYS', { gamesSelected: [one, two] }, true],
  ['RECORD_PLAYS', { playsChallengeCount: 0 }, false],
  ['RECORD_PLAYS', { challengeRegion: 'FRIENDS' }, false],
  ['NEXT_H_INDEX', {}, true],
  ['REACH_SCORE', {}, false],
  ['REACH_SCORE', { gamesSelected: [one] }, true],
  ['REACH_SCORE', { gamesSelected: [one], reachScore: 0 }, false],
  ['RECORD_PLAYS_DAYS', {}, true],
  ['RECORD_PLAYS_DAYS', { recordPlaysDays: sundays, periodEnd: '2024-01-06' }, false],
  ['RECORD_PLAYS_DAYS', { recordPlaysDays: sundays, periodEnd: '2024-01-07' }, true],
])('%s with %o can be saved: %s', (type, values, isComplete) => {
  // The values of the row come last, so they can also replace the period.
  const form = {
    ...newChallengeState(type, 'LOCAL', null),
    periodStart: '2024-01-01',
    periodEnd: '2024-01-31',
    ...values,
  };
  expect(ChallengesNewState.isComplete(form)).toBe(isComplete);
});

// Expansions and games that are not owned appear in no list. Harbour has a play and a weight of
// 3.6, so it is missing from the shelf of shame and is the only hard one. From Monday 2024-01-15
// the seven days start on the next Monday, the 22nd, and the month is February with its 29 days.
test.each<[TemplateLocalChallenge, readonly string[], (string | null)[]]>([
  ['LONE_RANGER', [], [null, null]],
  ['SHELF_OF_SHAME', ['Lighthouse'], [null, null]],
  ['PLAY_ALL_GAMES_IN_YOUR_COLLECTION', ['Harbour', 'Lighthouse'], [null, null]],
  ['HARD_AS_ROCK', ['Harbour'], [null, null]],
  ['PLAY_ONE_GAME_EVERY_DAY_DURING_MONTH', [], ['2024-02-01 00:00:00', '2024-02-29 23:59:59']],
  ['SEVEN_PLAYS', [], ['2024-01-22 00:00:00', '2024-01-28 00:00:00']],
])('the template %s is about %o, from and to %o', async (template, games, period) => {
  const form = await ChallengeModule.fillTemplate(app, template, {});
  expect(form.gamesSelected.map(({ name }) => name)).toEqual(games);
  expect([form.periodStart, form.periodEnd]).toEqual(period);
});

// Only on the first of a month does the challenge begin the same day; otherwise it waits for the
// next month. The last two rows cover a 31st before a shorter month and the turn of the year.
test.each([
  ['2024-01-01', '2024-01-01'],
  ['2024-01-02', '2024-02-01'],
  ['2024-01-31', '2024-02-01'],
  ['2024-12-31', '2025-01-01'],
])('a month of play that is planned on %s begins on %s', async (today, firstDay) => {
  // Moves the date that is already faked before each test.
  vi.setSystemTime(`${today}T18:30:00`);
  const template = 'PLAY_ONE_GAME_EVERY_DAY_DURING_MONTH';
  const { periodStart } = await ChallengeModule.fillTemplate(app, template, {});
  expect(periodStart).toBe(`${firstDay} 00:00:00`);
});
