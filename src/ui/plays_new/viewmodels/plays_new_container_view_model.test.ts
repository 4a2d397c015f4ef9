/*
 * Checks the form of a new play through its view model, on a test app whose log, players and
 * leagues are restored before each test. openForm makes a page with its own form and the
 * operations on it; the tests call these and look at the result through shown. Several tests leave
 * the promise of onInit open and act in between, because what the user enters must win over what
 * is filled in late. Others save a play and open a second form to see what it takes over.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import type { About } from '#/app/subjects';
import { openPage, testApp } from '#/app/test_app';
import { updateMe } from '#/lists/players';
import { updateLastPlays } from '#/lists/plays';
import { eachStatus } from '#/models/edit_collection';
import { GameState, type StoredGame } from '#/models/game_state';
import { testGame, testPlayer } from '#/models/test_records';
import { testBackup } from '#/services/backup/test_backup';
import { storageError } from '#/services/storage_error';
import { AddLastLocationInPlayAction, AddMePlayerInPlayAction } from '#/store/preferences';
import { fillInForm, isBegun, PlaysNewContainerViewModel } from './plays_new_container_view_model';

/**
 * These ids follow the order of the games in beforeEach; a game that is put in between would shift
 * them.
 */
const HARBOUR = 1;
const LIGHTHOUSE = 2;
const RESCUE = 3;
const BORROWED = 4;

let app: Awaited<ReturnType<typeof testApp>>;
/** The page of the form. */
let page: App;
let model: ReturnType<typeof PlaysNewContainerViewModel.operations>;

/**
 * Replaces page and model together. A test that calls it again goes on with an empty form, while
 * the log and the preferences of app stay.
 */
const openForm = (about: Partial<About<'/new-play'>[0]> = {}) => {
  page = openPage(app, '/new-play', { game: null, metting: null, ...about });
  model = PlaysNewContainerViewModel.operations(page);
};

/**
 * Reads the store of the page and not that of app, as the form belongs to the page.
 */
const shown = () => PlaysNewContainerViewModel.select(page.store.getState());
const leagues = () => shown().leagues.map(({ league }) => league.name);
const chosenLeague = () => page.store.getState().newPlay.league?.name;
const loadPlays = () => app.repository.playsService.getAllPlays();

async function game(id: number): Promise<StoredGame> {
  const row = await app.repository.gamesService.getGameById(id);
  if (!row) throw new Error(`No game ${id}`);
  return GameState.fromRepository(row);
}

async function chooseLeague(name: string) {
  // The first tap brings the players of the league along, the second one chooses it.
  for (let tap = 0; tap < 2; tap++) {
    // Looked up anew for each tap, because the first one changes the choice. A league that is not
    // offered is passed over silently, so the test has to check the result.
    const choice = shown().leagues.find(({ league }) => league.name === name);
    if (choice) model.onLeague(choice);
  }
}

beforeEach(async () => {
  app = await testApp();
  // Play 1 is the latest: Harbour at Home, in the league Played, with Ana in team 1 and the
  // winners Dan and Carla in team 2. Play 2 is a day older and has neither a place nor a league.
  // The numbers in games and players of a league are ids.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { name: 'Harbour' },
        { name: 'Lighthouse' },
        { name: 'Rescue', cooperative: 1 },
        { name: 'Borrowed', bggId: 7, visible: 0 },
      ],
      players: [{ name: 'Ana', me: 1 }, { name: 'Bob' }, { name: 'Carla' }, { name: 'Dan' }],
      locations: [{ name: 'Home' }],
      plays: [
        { gameId: HARBOUR, playDate: '2024-03-02 20:00:00', locationId: 1, leagueId: 2 },
        { gameId: HARBOUR, playDate: '2024-03-01 20:00:00' },
      ],
      playersPlays: [
        { playId: 1, playerId: 4, team: 2, winner: 1, score: 9 },
        { playId: 1, playerId: 1, team: 1 },
        { playId: 1, playerId: 3, team: 2, winner: 1, score: 9 },
        { playId: 2, playerId: 2 },
      ],
      leagues: [
        { name: 'Open', games: '1,3', players: '1,2', numberOfPlaysByGame: 2, completed: 0 },
        { name: 'Played', games: '1', players: '1,2', numberOfPlaysByGame: 1, completed: 0 },
        { name: 'Over', games: '1', players: '1,2', numberOfPlaysByGame: 2, completed: 1 },
        { name: 'Elsewhere', games: '2', players: '1,2', numberOfPlaysByGame: 2, completed: 0 },
      ],
    }),
  );
  // Puts the last plays into the store before the form opens, so that it can fill in the place
  // without waiting.
  await updateLastPlays(app);
  openForm();
});

test('from the page of a place or a person it opens there and with them', async () => {
  app.store.dispatch(AddLastLocationInPlayAction(true));
  app.store.dispatch(AddMePlayerInPlayAction(true));
  const location = { id: 9, name: 'Club', color: null, countPlays: null };
  // The last place would be Home, but the place from which the form was opened goes before it. The
  // owner, player 1, joins the given player 2.
  openForm({ openedFrom: { location, players: [testPlayer(2)] } });
  const { game, dateTime } = shown();
  await model.onInit();
  expect(shown().location).toEqual(location);
  expect(shown().players.map(({ id }) => id)).toEqual([1, 2]);
  expect(isBegun({ game, dateTime }, shown())).toBe(false);
});

test('offers the leagues that still need a play of the game', async () => {
  await model.onGame(await game(HARBOUR));
  // Open wants two plays of each game and has none. Played already has its single one, Over is
  // completed, and Elsewhere is for game 2 only.
  expect(leagues()).toEqual(['Open']);
  await model.onGame(await game(LIGHTHOUSE));
  expect(leagues()).toEqual(['Elsewhere']);
});

test('of two games that are chosen quickly the later one stays, with its leagues', async () => {
  const [first, second] = [await game(HARBOUR), await game(LIGHTHOUSE)];
  // Both calls start before either has ended, so the leagues of the first game may not overwrite
  // those of the second.
  await Promise.all([model.onGame(first), model.onGame(second)]);
  expect(shown().game?.name).toBe('Lighthouse');
  expect(leagues()).toEqual(['Elsewhere']);
});

test('a play leaves its league when another game or somebody else comes to the table', async () => {
  await model.onGame(await game(HARBOUR));
  await chooseLeague('Open');
  expect(chosenLeague()).toBe('Open');
  // Open is for the games 1 and 3, so Rescue may stay in it.
  await model.onGame(await game(RESCUE));
  expect(chosenLeague()).toBe('Open');
  const { players, teams } = shown();
  // Dan, player 4, is not among the players 1 and 2 of the league.
  model.onPlayersAndTeams({ useTeams: false, players: [...players, testPlayer(4)], teams });
  expect(chosenLeague()).toBeUndefined();

  await chooseLeague('Open');
  // Lighthouse is game 2, which Open does not include.
  await model.onGame(await game(LIGHTHOUSE));
  expect(chosenLeague()).toBeUndefined();
});

test('a game joins the collection and keeps the expansions that were chosen', async () => {
  // Only wanttoplay is set; the other statuses are off.
  const wish = { ...eachStatus(status => status === 'wanttoplay'), wishlistpriority: 3 };
  await model.onGame(await game(HARBOUR));
  expect(await model.onAddToCollection(wish)).toBe(false);

  // Borrowed has a bggId and is not yet visible in the collection.
  await model.onGame(await game(BORROWED));
  // The id is null, as this expansion is not stored on the device.
  model.onAddExpansion({ ...testGame(0, { bggId: 8 }), id: null });
  expect(await model.onAddToCollection(wish)).toBe(true);
  expect(shown().game).toMatchObject({ visible: true, wanttoplay: true });
  expect(shown().expansions).toHaveLength(1);
});

test('a cooperative game that is chosen last keeps everybody who was chosen before', async () => {
  await model.onGame(await game(HARBOUR));
  await chooseLeague('Open');
  // The league has brought Ana and Bob, who now have to move into one team.
  await model.onGame(await game(RESCUE));
  expect(shown().useTeams).toBe(true);
  const play = await model.save();
  expect(play?.players.map(({ player, team }) => [player.name, team])).toEqual([
    ['Ana', 1],
    ['Bob', 1],
  ]);
});

test('after a change from a cooperative game to another one, all play alone again', async () => {
  await model.onGame(await game(RESCUE));
  await model.onGame(await game(HARBOUR));
  // The common team came with the cooperative game and goes with it.
  expect(shown().useTeams).toBe(false);
  // Two teams, unlike the single one that a cooperative game makes by itself, so the change of
  // game has to leave them.
  const teams = [1, 2].map(team => ({ team, players: [], winner: null, score: null }));
  await model.onGame(await game(RESCUE));
  model.onPlayersAndTeams({ useTeams: true, players: [], teams });
  await model.onGame(await game(HARBOUR));
  expect(shown().useTeams, 'in teams of their own').toBe(true);
});

test('offers who played last with an open result, and in their teams for the same game', async () => {
  // Puts the owner into the store, from where onInit takes her.
  await updateMe(app);
  app.store.dispatch(AddMePlayerInPlayAction(true));
  await model.onInit();
  expect(shown().players.map(({ name }) => name)).toEqual(['Ana']);

  await model.onGame(await game(LIGHTHOUSE));
  // The last play was of Harbour, so for another game its three players are offered without their
  // teams.
  expect(shown().lastLineup).toMatchObject({ useTeams: false, players: [{}, {}, {}] });
  await model.onGame(await game(HARBOUR));
  const { lastLineup } = shown();
  expect(lastLineup?.useTeams).toBe(true);
  // Team 2 won the last play, but the offer starts with null for both teams.
  expect(
    lastLineup?.teams.map(({ team, players, winner }) => [team, players.length, winner]),
  ).toEqual([
    [1, 1, null],
    [2, 2, null],
  ]);
  // The condition is there for the type; the expectations above have already shown that there is a
  // lineup.
  if (lastLineup) model.onPlayersAndTeams(lastLineup);
  expect(shown().lastLineup).toBeNull();
});

test('offers nobody whom the form has already', async () => {
  app.store.dispatch(AddMePlayerInPlayAction(true));
  const me = await updateMe(app);
  if (!me) throw new Error('There is no owner');
  await model.onGame(await game(HARBOUR));
  model.onPlayersAndTeams({ useTeams: false, players: [me], teams: [] });
  await model.save();

  openForm();
  await model.onInit();
  // The last play had the owner alone, and she is filled in already, so the lineup would add
  // nothing.
  expect(shown()).toMatchObject({ players: [{ id: me.id }], lastLineup: null });
});

test('fills in the last location, and nobody over whom the user has chosen meanwhile', async () => {
  app.store.dispatch(AddMePlayerInPlayAction(true));
  app.store.dispatch(AddLastLocationInPlayAction(true));
  const filledIn = model.onInit();
  // The place is there before onInit has ended, since the last plays were already in the store.
  expect(shown().location?.name).toBe('Home');
  const players = [testPlayer(2)];
  // Entered while onInit is still reading; what it finds afterwards must not replace this.
  model.onPlayersAndTeams({ useTeams: false, players, teams: [] });
  await filledIn;
  expect(shown().players).toEqual(players);
});

test('a team that wins before the form has read the log stays the winner', async () => {
  await updateMe(app);
  openForm({ game: await game(RESCUE) });
  const filledIn = model.onInit();
  // The owner is already in the only team of the cooperative game. When the reading ends, that
  // team must not be built anew, or the mark would be lost.
  model.onTeamWinner(0, true);
  await filledIn;
  expect(shown().teams).toMatchObject([{ players: [{ name: 'Ana' }], winner: true }]);
});

test('an owner who was deleted since the home page was shown is not filled in', async () => {
  await updateMe(app);
  // Deletes her from the storage only; the store still has the copy from updateMe.
  await app.repository.playersService.deletePlayerById(1);
  const filledIn = model.onInit();
  // Shown from the store at first, and taken out again once the storage has been read.
  expect(shown().players.map(({ name }) => name)).toEqual(['Ana']);
  await filledIn;
  expect(shown()).toMatchObject({ players: [], teams: [] });
});

test('the second play in a row begins where the first one was, with its players', async () => {
  await model.onGame(await game(HARBOUR));
  // A place without an id is a new one, which the next form has to find by way of the saved play.
  await model.onNewLocation({ id: null, name: 'Club', color: null, countPlays: null });
  model.onPlayersAndTeams({ useTeams: false, players: [testPlayer(2), testPlayer(3)], teams: [] });
  await model.save();

  openForm();
  await model.onInit();
  expect(shown()).toMatchObject({
    location: { name: 'Club' },
    lastLineup: { players: [{ id: 2 }, { id: 3 }] },
  });

  openForm();
  const filledIn = model.onInit();
  // Choosing no place is a choice too, so the late answer may not fill in Club.
  model.onLocation(null);
  await filledIn;
  expect(shown().location, 'none, as the user has chosen meanwhile').toBeNull();
});

test('the last plays are read once, and correct the place also when they come late', async () => {
  app.store.dispatch(AddLastLocationInPlayAction(true));
  // The store still has this play and its place, while the storage no longer does.
  await app.repository.playsService.deletePlayById(1);
  const reading = vi.spyOn(app.repository.playsService, 'getLastPlays');
  openForm();
  // The read of the page and onInit both want the last plays; they have to share one reading.
  void fillInForm(page);
  const filledIn = model.onInit();
  const place = () => shown().location?.name;
  expect(place()).toBe('Home');
  await filledIn;
  // The play that is left, number 2, has no place.
  expect(place()).toBeUndefined();
  expect(reading).toHaveBeenCalledOnce();
});

describe('going back asks', () => {
  const night = { id: 1, name: 'Friday', players: [testPlayer(2), testPlayer(3)], games: [] };
  // The night has players but no place of its own, so Home can be filled in there as well.
  const metting = { ...night, location: null, active: true, finished: false, initialDate: null };

  test.each([
    ['of a game', HARBOUR, null],
    ['of a cooperative game', RESCUE, null],
    ['at a game night', null, metting],
  ])('nothing when the form %s has only filled in itself', async (_, id, metting) => {
    openForm({ game: id === null ? null : await game(id), metting });
    // Taken before onInit, as the screen does with its first values.
    const given = shown();
    const filledIn = model.onInit();
    expect(isBegun(given, shown()), 'when the page is drawn').toBe(false);
    await filledIn;
    expect(shown().location?.name).toBe('Home');
    // Makes sure that something was filled in; with an empty form the check below would prove
    // little.
    expect(shown().players).not.toEqual([]);
    expect(isBegun(given, shown())).toBe(false);
  });

  // Each entry is a function, as model and shown have their values only once the form is open.
  test.each<[string, () => unknown]>([
    ['the winner', () => model.onPlayerWinner(0, true)],
    ['the winning team', () => model.onTeamWinner(0, true)],
    ['the date', () => model.onDateTime('2024-03-01 20:00:00')],
    [
      'the place',
      () => model.onNewLocation({ id: null, name: 'Club', color: null, countPlays: null }),
    ],
    ['that there was no place', () => model.onLocation(null)],
    [
      'other players',
      () => shown().lastLineup && model.onPlayersAndTeams(shown().lastLineup as never),
    ],
  ])('when it would lose %s', async (_, enter) => {
    openForm({ game: await game(HARBOUR) });
    const given = shown();
    await model.onInit();
    // One input is enough, also when it takes away what was filled in, such as the place.
    await enter();
    expect(isBegun(given, shown())).toBe(true);
  });
});

test('a play of a game night begins with its place and its players', async () => {
  app.store.dispatch(AddMePlayerInPlayAction(true));
  app.store.dispatch(AddLastLocationInPlayAction(true));
  const players = [testPlayer(2), testPlayer(3)];
  const location = { id: 2, name: 'Club', color: null, countPlays: null };
  const night = { id: 1, name: 'Friday', players, location, games: [], active: true };
  const metting = { ...night, finished: false, initialDate: null };
  openForm({ metting });
  await model.onInit();
  // The night goes before both preferences: the place is Club and not Home, the owner is not added
  // to the two players, and the last lineup is not offered.
  expect(shown()).toMatchObject({ players, location, lastLineup: null });
});

test('a play that is saved at once has the owner of the device in it', async () => {
  app.store.dispatch(AddMePlayerInPlayAction(true));
  await model.onGame(await game(HARBOUR));
  // Not awaited, so save has to wait for the owner by itself.
  void model.onInit();
  expect((await model.save())?.players.map(({ player }) => player.name)).toEqual(['Ana']);
});

test('a play for which the device has no room says so and can be saved later', async () => {
  await model.onGame(await game(HARBOUR));
  const full = storageError('StorageFullError', 'disk');
  // Only the first transaction fails; the next one reaches the storage again.
  vi.spyOn(app.repository, 'transaction').mockRejectedValueOnce(full);
  await expect(model.save()).rejects.toBe(full);
  // The failed attempt must leave the form filled in and free to be saved.
  expect(await model.save()).not.toBeNull();
});

test('a second tap does not save the play again, and a play that fails can be tried again', async () => {
  const { game: none } = shown();
  expect(none).toBeNull();
  // Without a game nothing is saved, and the form does not stay busy.
  expect(await model.save()).toBeNull();
  expect(shown().isAddingPlay).toBe(false);

  await model.onGame(await game(HARBOUR));
  model.onPlayersAndTeams({ useTeams: false, players: [testPlayer(2), testPlayer(3)], teams: [] });
  model.onPlayerWinner(1, true);
  // The second call comes while the first is still running and ends with undefined, not with the
  // null of a form without a game.
  const [play, nothing] = await Promise.all([model.save(), model.save()]);
  expect(nothing).toBeUndefined();
  // Two plays from the backup and one new one.
  expect(await loadPlays()).toHaveLength(3);
  expect(play?.players.map(({ winner }) => winner)).toEqual([false, true]);
});

test.each([
  [HARBOUR, RESCUE, true],
  [RESCUE, HARBOUR, false],
])('the players of game %i come to game %i as it is played', async (last, next, useTeams) => {
  await model.onGame(await game(last));
  // useTeams is taken from the form, so the play is saved as its game is played: in a team for
  // Rescue, alone for Harbour.
  model.onPlayersAndTeams({
    useTeams: shown().useTeams,
    players: [testPlayer(2), testPlayer(3)],
    teams: [{ team: 1, players: [testPlayer(2), testPlayer(3)], winner: null, score: null }],
  });
  await model.save();
  // Brings the saved play into the store, from which the new form makes its offer without onInit.
  await updateLastPlays(app);
  openForm({ game: await game(next) });
  expect(shown().lastLineup).toMatchObject({ useTeams, players: [{ id: 2 }, { id: 3 }] });
});
