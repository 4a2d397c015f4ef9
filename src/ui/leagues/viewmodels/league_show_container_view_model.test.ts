/*
 * Tests a league from its first play to its deletion, through the view models and against a
 * restored backup. Each test starts with the page of Spring open. Operations write to the
 * repository, and what the page knows changes only when look reads it again, so most steps are an
 * operation, a look and an expectation.
 */
import { beforeEach, expect, test } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll, testApp } from '#/app/test_app';
import { updateLeagues } from '#/lists/leagues';
import { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { LeagueShowContainerViewModel } from './league_show_container_view_model';
import { LeaguesContainerViewModel } from './leagues_container_view_model';
import { LeaguesNewContainerViewModel } from './leagues_new_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
/**
 * The page has an App of its own: the helpers read the page from pageApp.store, and the list from
 * app.store.
 */
let pageApp: App;
let page: ReturnType<typeof LeagueShowContainerViewModel.operations>;

const shown = () => LeagueShowContainerViewModel.select(pageApp.store.getState());
/**
 * The cast leaves out null, which holds as long as the page of Spring is open and has been read.
 */
const league = () => shown().league as LeagueState;
/** The list after it was read again. */
const percentages = async () => {
  await readAll(app, LeaguesContainerViewModel);
  const { leagues } = LeaguesContainerViewModel.select(app.store.getState());
  return leagues?.map(({ name, percentage }) => [name, percentage]);
};
const look = () => readAll(pageApp, LeagueShowContainerViewModel);
const names = (games: readonly Readonly<{ name: string }>[]) => games.map(({ name }) => name);
const openGames = () => names(LeagueState.getOpenGames(league()));
/**
 * It looks again after the play, so league() and openGames() already count it in the next line of
 * a test.
 */
const play = async (name: string) => {
  const game = league().games.find(each => each.name === name);
  if (game) await page.createPlay(league(), game);
  await look();
};

beforeEach(async () => {
  app = await testApp();
  // Spring needs 2 games * 1 play = 2 plays and has none yet. Winter needs 2 * 2 = 4 and already
  // has one of Harbour, which makes 25 percent.
  const both = { players: '1,2', games: '1,2', completed: 0, createdDate: '2024-01-01' };
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Attic' }],
      players: [{ name: 'Ana' }, { name: 'Bo' }],
      plays: [{ gameId: 1, playDate: '2024-03-01 20:00:00', leagueId: 2 }],
      leagues: [
        { name: 'Spring', ...both, numberOfPlaysByGame: 1 },
        { name: 'Winter', ...both, numberOfPlaysByGame: 2 },
      ],
    }),
  );
  // Neither league is completed here, so Spring comes first and gets its page opened.
  const [spring] = await updateLeagues(app);
  if (!spring) throw new Error('The league is missing');
  pageApp = openPage(app, '/league', spring);
  page = LeagueShowContainerViewModel.operations(pageApp);
  await look();
});

test('the list knows how far a league is after each play, change and new league', async () => {
  await play('Harbour');
  expect(await percentages()).toEqual([
    ['Spring', 50],
    ['Winter', 25],
  ]);
  // The play that was made stays, but now 2 * 5 = 10 are wanted, so 1 of 10 gives 10 percent.
  await page.saveLeague(league(), { ...league(), numberOfPlaysByGame: 5 });
  expect(await percentages()).toContainEqual(['Spring', 10]);

  const form = openPage(app, '/new-league');
  const { onName, onGames, onPlayers, save } = LeaguesNewContainerViewModel.operations(form);
  onName('Autumn');
  onGames(league().games);
  expect(LeaguesNewContainerViewModel.select(form.store.getState()).missing).toEqual({
    name_challenge: false,
    games: false,
    players: true,
  });
  // The players were the last thing missing. They are set after the check above, so that it sees
  // one gap beside two filled fields.
  onPlayers(league().players);
  await save();
  expect(await percentages()).toContainEqual(['Autumn', 0]);
});

test('a league is completed by the play that its last game lacks', async () => {
  expect(openGames()).toEqual(['Harbour', 'Attic']);
  await play('Harbour');
  expect(openGames()).toEqual(['Attic']);
  await play('Harbour');
  // Two plays of one game do not make up for the other one.
  expect(league()).toMatchObject({ percentage: 100, completed: false });
  await play('Attic');
  expect(league().completed).toBe(true);
  expect(openGames()).toEqual([]);
  // Spring is completed now and moves behind Winter, although it was founded first.
  expect(names(await updateLeagues(app))).toEqual(['Winter', 'Spring']);

  // Harbour still has 2 plays after this deletion, which is as many as the league wants in total.
  // It must be open again all the same, because Attic has none.
  const last = shown().plays?.find(({ game }) => game.name === 'Attic');
  await PlaysModule.delete(app, { id: last?.id ?? 0 });
  await look();
  expect(league().completed).toBe(false);
  expect(openGames()).toEqual(['Attic']);
});

test('the list knows that a league is over, or open again, though nobody has opened its page', async () => {
  const { leaguesService } = app.repository;
  // The user has ended this one early.
  await leaguesService.updateLeague({ id: 2, completed: 1 });
  const overs = async () =>
    (await updateLeagues(app)).map(({ name, completed }) => [name, completed]);
  const plays: PlayState[] = [];
  // No look is needed within the loop, since the games of the league do not change. Each play is
  // awaited before the next one begins.
  for (const game of league().games) {
    const created = await page.createPlay(league(), game);
    if (created) plays.push(created);
  }
  expect(await overs()).toEqual([
    ['Spring', true],
    ['Winter', true],
  ]);
  // The cast to two plays holds because Spring could not be completed above unless both of its
  // games had been played.
  const [first, second] = plays as [PlayState, PlayState];
  await PlaysModule.delete(app, first);
  expect(await overs()).toContainEqual(['Spring', false]);
  // The second play is not deleted but taken out of the league from its own page. Winter stays
  // over through all of this with 1 play of 4, because the user has ended it.
  await PlayShowContainerViewModel.operations(openPage(app, '/play', second)).onRemoveLeague();
  expect(await overs()).toEqual([
    ['Spring', false],
    ['Winter', true],
  ]);
});

test('a completed league is open again when another game joins it, unless the user has ended it', async () => {
  const [harbour, attic] = league().games;
  if (!harbour || !attic) throw new Error('The games are missing');
  const { leaguesService } = app.repository;
  // With Harbour as the only game, a single play is enough to complete the league. Attic then
  // brings back one open play.
  await page.setGames(league(), [harbour]);
  await look();
  await play('Harbour');
  expect(league().completed).toBe(true);
  await page.setGames(league(), [harbour, attic]);
  await look();
  expect(league().completed).toBe(false);
  expect(openGames()).toEqual(['Attic']);

  // Writing completed to the row is how the user's own ending is stored, unlike the completion
  // that follows from the plays.
  await leaguesService.updateLeague({ id: 1, completed: 1 });
  // Harbour has id 1 and Attic id 2, so the stored '2,1' shows that the new order is kept, and the
  // 1 that setGames leaves the ending alone.
  await page.setGames(league(), [attic, harbour]);
  expect(await leaguesService.getLeagueById(1)).toMatchObject({ games: '2,1', completed: 1 });
});

test('a game that leaves the league takes its plays along, but not those of other leagues', async () => {
  await play('Harbour');
  await play('Attic');
  // This drops Harbour and keeps Attic.
  await page.setGames(league(), league().games.slice(1));
  await look();
  expect(shown().plays?.map(({ game }) => game.name)).toEqual(['Attic']);
  const plays = await app.repository.playsService.getAllPlays();
  // The play of Attic keeps league 1, Winter's play of Harbour keeps league 2, and Spring's play
  // of Harbour has lost its league. The default sort compares as text, which puts null behind the
  // numbers.
  expect(plays.map(({ leagueId }) => leagueId).sort()).toEqual([1, 2, null]);
});

test('the plays of a deleted league stay', async () => {
  await play('Harbour');
  await page.deleteLeague(league());
  // One play comes from the backup and one was made here; both outlive the league.
  expect(await app.repository.playsService.getAllPlays()).toHaveLength(2);
  expect(await percentages()).toEqual([['Winter', 25]]);
});
