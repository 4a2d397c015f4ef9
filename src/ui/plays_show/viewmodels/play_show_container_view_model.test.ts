/*
 * Tests the operations of a play's page with a log restored from a backup, a store and a fake BGG
 * that can be told to fail or to lag. `shown` gives the play as the page has it and `stored` as
 * the log has it, and many tests compare one of them, or both, with what is expected. An operation
 * puts the play itself into the store; lists such as leagues and fields get there only through
 * `read` or a reading of their own. Services and page are made anew for each test, the fake BGG
 * only once.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { readIfChanged } from '#/app/keep_current';
import { openPage, readAll } from '#/app/test_app';
import { eventually } from '#/async/test_eventually';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { GameRepository } from '#/models/repository/game_repository';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { RepositoryPlaysService } from '#/services/repositories/repository_plays_service';
import { getStandings } from '#/statistics/standings';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { unsent } from '#/sync/change_plays';
import { allSent } from '#/sync/test_uploads';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { PlayEditor, readShownPlay } from '#/ui/widgets/plays/viewmodels/play_editor';
import { bggForTests } from '../../../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;
let pageApp: App;
let page: ReturnType<typeof PlayShowContainerViewModel.operations>;

/**
 * The fourth player of the backup below, the only one with `isAnonymous`.
 */
const ANONYMOUS = 4;

/** What is still being sent would arrive in the next test. */
afterEach(allSent);

// The rows mostly have no ids, and the tests count on their order: Nora is player 1, Ben 2 and Ida
// 3. Ida takes no part at first, so that she can join later. Of the leagues, only 'Open' is both
// unfinished and for game 1.
beforeEach(async () => {
  app = await testServices(service.newClient);
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'newcomer', password: 'meeple' }));
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ ...GameRepository.empty(), id: 1, name: 'Game', bggId: 3 }],
      players: [
        { name: 'Nora', me: 1 },
        { name: 'Ben', me: 0 },
        { name: 'Ida', me: 0 },
        { name: '', me: 0, isAnonymous: 1 },
      ],
      plays: [
        { playDate: '2024-03-07 20:00:00', gameId: 1 },
        { playDate: '2024-03-08 20:00:00', gameId: 1 },
      ],
      playersPlays: [
        { playId: 1, playerId: 1, seatOrder: 1 },
        { playId: 1, playerId: 2, seatOrder: 2 },
      ],
      leagues: [
        { name: 'Open', players: '1,2', games: '1', numberOfPlaysByGame: 1, completed: 0 },
        { name: 'Over', players: '1,2', games: '1', numberOfPlaysByGame: 1, completed: 1 },
        { name: 'Other game', players: '1,2', games: '2', numberOfPlaysByGame: 1, completed: 0 },
      ],
      customFields: [{ name: 'Mood', entity: 1, fieldType: 1, icon: 'mood', position: 0 }],
    }),
  );
  // Play 1 is the open one; play 2 is there for tests that need another page or another row.
  const play = await PlaysModule.getPlaysById(app, 1);
  pageApp = openPage(app, '/play', play as PlayState);
  page = PlayShowContainerViewModel.operations(pageApp);
});

const read = () => readAll(pageApp, PlayShowContainerViewModel);
const shown = () => pageApp.store.getState().currentPlay.play as PlayState;
const stored = async () => (await PlaysModule.getPlaysById(app, 1)) as PlayState;
/**
 * Takes the standing from the page at the moment of the call, so it has to be called again after
 * the teams have changed.
 */
const standingOf = (name: string) => {
  const found = getStandings(shown()).find(({ result }) => result.player.name === name);
  if (!found) throw new Error(`${name} does not play`);
  return found;
};
const player = async (id: number) => {
  const [row] = await app.repository.playersService.getPlayersByIds([id]);
  return PlayerState.fromRepository(row as never);
};
/**
 * An undecided winner counts as false here, so these comparisons do not tell null from false.
 */
const summary = ({ players }: PlayState) =>
  players.map(({ player: { name }, score, winner, team }) => [name, score, winner ?? false, team]);

test('expansions that BGG has not named are told apart from none, and come with its answer', async () => {
  // The log only has a game with BGG id 3, so the name for 10 has to come from BGG.
  await app.repository.playsService.updatePlayExpansionBggIds(1, '10');
  await read();
  const names = () => pageApp.store.getState().currentPlay.expansions.map(({ name }) => name);
  // Several failures in a row, so that a repeated request does not succeed after all.
  service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 9 });
  expect(await page.loadExpansions()).not.toBeNull();
  expect(names()).toEqual([]);
  service.bgg.reset();
  expect(await page.loadExpansions()).toBeNull();
  expect(names()).toEqual([expect.stringContaining(' – ')]);
});

test('quick edits keep each other, and end as one play on BGG', async () => {
  // Both standings are taken before the first edit. Ben's second edit thus starts from one without
  // points, and must still leave him his 15.
  const [nora, ben] = [standingOf('Nora'), standingOf('Ben')];
  // Nothing is awaited in between, so the edits have to queue. Two toggles cancel each other out:
  // online ends as false.
  await Promise.all([
    page.onChangeResult(nora, { score: 12 }),
    page.onChangeResult(ben, { score: 15 }),
    page.onChangeResult(ben, { winner: true }),
    page.onToggleOnline(),
    page.onToggleOnline(),
    page.onChangeLength(50),
  ]);
  expect(summary(shown())).toEqual([
    ['Nora', 12, false, null],
    ['Ben', 15, true, null],
  ]);
  expect(shown()).toEqual(await stored());
  expect(shown()).toMatchObject({ online: false, length: 50 });

  const playsOnBgg = () => service.bgg.world.accounts[1]?.plays;
  // The upload goes on after the edits have finished, hence the waiting. One element in the
  // expected list also demands that BGG has exactly one play.
  await eventually(() => expect(playsOnBgg()).toMatchObject([{ length: 50 }]));
});

test('an edit shows although the page of another play reads the log at that moment', async () => {
  const other = openPage(app, '/play', (await PlaysModule.getPlaysById(app, 2)) as PlayState);
  const { id } = standingOf('Ben').result;
  // This edit has no `show`, so the 11 points can reach the page only by way of the log, while
  // both pages are reading.
  await Promise.all([
    new PlayEditor(pageApp).edit({
      store: ({ playsService }) => playsService.updatePlayerPlayScoreAndWinner(id, 11, true),
    }),
    readShownPlay(pageApp),
    readShownPlay(other),
  ]);
  expect(summary(shown())).toContainEqual(['Ben', 11, true, null]);
});

test('an answer read before an edit was stored does not undo it on the page', async () => {
  const lengths = new Set<number | null>();
  const reading = readShownPlay(pageApp);
  const editing = page.onChangeLength(50);
  // Subscribed only after the edit has begun, when the page already shows 50. The backup gives no
  // length, so an answer from before the edit would add a second value to the set.
  const stop = pageApp.store.subscribe(() => lengths.add(shown().length));
  await Promise.all([reading, editing]);
  stop();
  expect([...lengths]).toEqual([50]);
});

test('the page of a play that BGG lacks says why', async () => {
  const { bggChangesService } = app.repository;
  const expectProblem = async (isProblem: boolean, text: string) =>
    expect(await page.whyMissingOnBgg()).toEqual({
      isProblem,
      text: expect.stringContaining(text),
    });
  // Notes the play as a change that still has to be sent for this account.
  const note = () =>
    bggChangesService.note('play', shown().id, { username: 'newcomer', data: unsent });

  // An account is connected, but no change is noted: nothing would ever send the play, which makes
  // it a problem. Once noted, it is only late.
  await expectProblem(true, app.texts.text('play_no_sync'));
  await note();
  await expectProblem(false, app.texts.text('play_reaches_bgg_later'));
  const isRefused = vi.spyOn(app.bgg, 'hasRefused').mockResolvedValue(true);
  await expectProblem(true, app.texts.text('bgg_no_login'));
  isRefused.mockRestore();
  const change = await bggChangesService.getChange('play', shown().id);
  // The reason that BGG gave is passed on to the user word for word.
  await bggChangesService.setRefused(change?.id ?? 0, 'Not today');
  await expectProblem(true, 'Not today');

  await note();
  // The change was noted for 'newcomer', so under another account it has to wait, and the text
  // names the account that it waits for.
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'nora', password: 'meeple' }));
  await expectProblem(false, 'newcomer');
  // The device has lost the password, so nothing goes there by itself.
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'newcomer', password: '' }));
  await expectProblem(false, 'newcomer');
});

test('a failed upload of a play says why', async () => {
  service.bgg.next({ match: '/login/api/v1', status: 503, times: 2 });
  // The result has three forms: a key of a text says what went wrong, undefined means that the
  // user has already been told, and null means that it worked.
  expect(await page.onUpdateInBGG()).toBe('bgg_no_answer');
  const signIn = (password: string) =>
    app.store.dispatch(UsernameCollectionBGGAction({ username: 'newcomer', password }));
  signIn('changed there');
  const told = vi.spyOn(app, 'tell');
  // Opened again after the spy is in place, so that the page works with the `tell` that is
  // watched.
  page = PlayShowContainerViewModel.operations(openPage(app, '/play', await stored()));
  expect(await page.onUpdateInBGG()).toBeUndefined();
  expect(told).toHaveBeenCalledExactlyOnceWith(app.texts.text('bgg_no_login'));
  expect(await page.onUpdateInBGG()).toBe('bgg_no_login');
  signIn('meeple');
  expect(await page.onUpdateInBGG()).toBeNull();
  expect(service.bgg.world.accounts[1]?.plays).toHaveLength(1);
});

test('a play that BGG does not get although an account is connected says why', async () => {
  const told: string[] = [];
  // The copy has a `tell` of its own, and only a page opened from it uses that one; hence the new
  // page below.
  app = { ...app, tell: text => void told.push(text) };
  page = PlayShowContainerViewModel.operations(openPage(app, '/play', await stored()));
  // The list is emptied after the answer has come, so each call returns only the texts of its own
  // attempt.
  const send = async () => [await page.onUpdateInBGG(), told.splice(0)];

  // BGG carries out the request but answers with an error, and because of the lag its list does
  // not have the play yet. The second attempt cannot tell whether the play has arrived, so it
  // reports a busy BGG. Without the lag the third one succeeds.
  service.bgg.next({ match: '/geekplay.php', status: 502, isCarriedOut: true });
  service.bgg.lag();
  expect(await send()).toEqual(['bgg_no_answer', []]);
  expect(await send()).toEqual([undefined, [app.texts.text('bgg_busy')]]);
  service.bgg.lag(0);
  expect(await send()).toEqual([null, []]);

  const { id, bggPlayId } = await stored();
  await app.repository.playsService.updatePlayNotes(id, 'We were twelve');
  const body = JSON.stringify({ error: 'Too many players' });
  // The status is 200 although BGG refuses the play, so the error in the body has to be noticed.
  service.bgg.next({ match: '/geekplay.php', status: 200, body, times: 2 });
  expect(await send()).toEqual([undefined, [expect.stringMatching(/Game.*Too many players/)]]);
  // Otherwise the next import would bring it a second time.
  expect(await stored()).toMatchObject({ bggPlayId });

  await app.repository.importService.updateGames([[1, { bggId: 0 }]]);
  expect(await send()).toEqual([undefined, [app.texts.text('play_of_unknown_game')]]);
});

test('only one player begins', async () => {
  await read();
  const begin = async (index: number) => {
    const { play } = pageApp.store.getState().currentPlay;
    const result = play?.players[index];
    if (!result) throw new Error('Nobody sits there');
    // Only the result and the missing team are given here; the cast stands in for the rest of a
    // standing.
    await page.onChangeResult({ result, team: null } as never, { startPlayer: true });
    return (await stored()).players.map(({ startPlayer }) => startPlayer ?? false);
  };
  expect(await begin(0)).toEqual([true, false]);
  // Builds on the call before: Nora has begun until now, and must lose that when Ben gets it.
  expect(await begin(1)).toEqual([false, true]);
});

test('a field that is filled in twice has one value', async () => {
  await read();
  const [field] = pageApp.store.getState().currentPlay.extraDataForPlay;
  if (!field) throw new Error('The play has no field');
  // Both start while the log has no value yet. The second one must find the row of the first
  // instead of adding another.
  await Promise.all([
    page.onSaveExtraDataForPlay(field, 'good'),
    page.onSaveExtraDataForPlay(field, 'great'),
  ]);
  await read();
  // Reads the values of the whole log, so a second row would show up here.
  const values = await app.repository.customFieldsService.getCustomDatas();
  expect(values).toMatchObject([{ value: 'great', entityId: 1, playerId: null }]);
  expect(pageApp.store.getState().currentPlay.extraDataForPlay).toMatchObject([{ value: 'great' }]);
});

test('a field for two shows as long as two play', async () => {
  const { customFieldsService } = app.repository;
  const [field] = await customFieldsService.getCustomFields();
  await customFieldsService.updateCustomField({ ...field, numberOfPlayers: 2 } as never);
  const countFields = async () => {
    const { reads } = PlayShowContainerViewModel;
    // Reads only what has changed. No field is touched between the two counts, so the second one
    // comes out right only if the number of players counts as a change.
    await Promise.all(reads.map(reading => readIfChanged(pageApp, reading)));
    return pageApp.store.getState().currentPlay.extraDataForPlay.length;
  };
  expect(await countFields()).toBe(1);
  const players = await Promise.all([1, 2, 3].map(player));
  await page.onChangePlayersAndTeams({ useTeams: false, players, teams: [] });
  expect(await countFields()).toBe(0);
});

describe('who takes part', () => {
  // A seat is the id of a player and a team, which is 1 if left out. The seats [1, 1], [2, 2], [3,
  // 2] give team 1 with Nora and team 2 with Ben and Ida. Without teams, the one team built here
  // has no effect.
  const change = async (
    useTeams: boolean,
    seats: readonly (readonly [id: number, team?: number])[],
  ) => {
    const players = await Promise.all(seats.map(([id]) => player(id)));
    const numbers = [...new Set(seats.map(([, team = 1]) => team))];
    const teams = numbers.map(team => ({
      team,
      players: players.filter((_, index) => (seats[index]?.[1] ?? 1) === team),
      winner: null,
      score: null,
    }));
    await page.onChangePlayersAndTeams({ useTeams, players, teams });
  };
  // The ids of the results, not of the players: they show whether a row was kept or replaced.
  const idsOf = ({ players }: PlayState) => players.map(({ id }) => id);

  test('players who stay keep their results, and with them the points of the score sheet', async () => {
    await page.onChangeResult(standingOf('Nora'), { score: 12, winner: true, color: 'red' });
    await page.onChangeResult(standingOf('Ben'), { score: 7 });
    const sheet = app.repository.finalScoringService;
    // `playerId` means the result here. Nora's has the id 1, just like Nora herself.
    await sheet.addFinalScoring({ id: null, playerId: 1, categoryId: 1, points: 12 });
    const before = await stored();

    await change(true, [
      [1, 1],
      [2, 2],
      [3, 2],
    ]);
    expect(summary(await stored())).toEqual([
      ['Nora', 12, true, 1],
      ['Ben', 7, false, 2],
      // A new member shares the result of the team.
      ['Ida', 7, false, 2],
    ]);
    // Ida's result goes with her, while Nora and Ben keep points and ids without their teams. That
    // makes the play equal to the one before in everything.
    await change(false, [[1], [2]]);
    expect(await stored()).toEqual(before);
    expect(await sheet.getFinalScoringsCategoriesByPlayerId(1, [1])).toMatchObject([
      { points: 12 },
    ]);
  });

  test('a wrongly chosen player leaves the result to the right one', async () => {
    await page.onChangeResult(standingOf('Nora'), { score: 12, winner: true, color: 'red' });
    const [nora] = shown().players;
    const players = await Promise.all([3, 2].map(player));
    // Nora's result is the key and Ida the heir. The result changes hands before the lineup is
    // compared, so Ida counts as somebody who stays, and its id and colour remain.
    const heirs = new Map([[nora?.id ?? 0, players[0] ?? null]]);
    await page.onChangePlayersAndTeams({ useTeams: false, players, teams: [] }, heirs);
    expect((await stored()).players[0]).toMatchObject({
      id: nora?.id,
      player: { name: 'Ida' },
      score: 12,
      winner: true,
      color: 'red',
    });
  });

  test('the score of a team leaves its members their colours', async () => {
    await page.onChangeResult(standingOf('Nora'), { color: 'red' });
    await page.onChangeResult(standingOf('Ben'), { color: 'blue', startPlayer: true });
    await change(true, [
      [1, 1],
      [2, 1],
    ]);
    // Entered for Nora only, the 30 points count for the whole team, but her colour must not go to
    // Ben with them.
    await page.onChangeResult(standingOf('Nora'), { score: 30 });
    expect((await stored()).players).toMatchObject([
      { score: 30, color: 'red' },
      { score: 30, color: 'blue', startPlayer: true },
    ]);
  });

  test('a player who changes teams gets the result of the new one', async () => {
    await change(true, [
      [1, 1],
      [2, 2],
      [3, 1],
    ]);
    // Ida still belongs to Nora's team, so the 8 points and the win go to Ben alone.
    await page.onChangeResult(standingOf('Ben'), { score: 8, winner: true });
    const ids = idsOf(shown());
    await change(true, [
      [1, 1],
      [2, 2],
      [3, 2],
    ]);
    // Ida stands before Ben because she joined Nora's team without a result and got a copy of
    // Nora's, seat 1 included. Changing teams replaces her points but not her seat.
    expect(summary(await stored())).toEqual([
      ['Nora', null, false, 1],
      ['Ida', 8, true, 2],
      ['Ben', 8, true, 2],
    ]);
    // The same rows as before: Ida's was updated, not deleted and added again.
    expect(idsOf(shown()).sort()).toEqual(ids.sort());
  });

  test('the anonymous player may sit there twice, and leaves one by one', async () => {
    await change(false, [[1], [2], [ANONYMOUS], [ANONYMOUS]]);
    // The highest seat so far is 2, so the two new ones get 3 and 4.
    expect(shown().players.map(({ seatOrder }) => seatOrder)).toEqual([1, 2, 3, 4]);
    // Both anonymous results fit the one seat that is left. The first is taken, and the other is
    // deleted.
    await change(false, [[1], [2], [ANONYMOUS]]);
    expect(shown().players.map(({ player: { id } }) => id)).toEqual([1, 2, ANONYMOUS]);
  });

  test('everybody stays when the change fails half-way', async () => {
    const before = await stored();
    // By the time Ida's result is added, Ben's has been deleted and Nora's has got its team. The
    // failure has to undo both.
    vi.spyOn(RepositoryPlaysService.prototype, 'addPlayerPlay').mockRejectedValueOnce('full');
    await expect(
      change(true, [
        [1, 1],
        [3, 2],
      ]),
    ).rejects.toBe('full');
    expect(await stored()).toEqual(before);
  });
});

test('a play joins a league and leaves it', async () => {
  await read();
  const { leaguesForThisPlay } = pageApp.store.getState().currentPlay;
  expect(leaguesForThisPlay).toMatchObject([{ name: 'Open' }]);
  await page.onChangeLeague(leaguesForThisPlay[0] as never);
  // The edit stores the link only; the league itself comes to the page with the next reading.
  await read();
  expect(pageApp.store.getState().currentPlay.league?.name).toBe('Open');
  expect((await stored()).leagueId).toBe(1);
  await page.onRemoveLeague();
  await read();
  expect(pageApp.store.getState().currentPlay.league).toBeNull();
  expect((await stored()).leagueId).toBeNull();
});

test('playing again takes the players along, and nothing of their results', async () => {
  await page.onChangeResult(standingOf('Ben'), { score: 15, winner: true });
  // Two taps at once must give one copy: the second call returns nothing.
  const [copy, nothing] = await Promise.all([page.repeatPlay(), page.repeatPlay()]);
  expect(nothing).toBeUndefined();
  expect(summary(copy as PlayState)).toEqual([
    ['Nora', null, false, null],
    ['Ben', null, false, null],
  ]);
  // The page stays with the old play, so the deletion below hits that one and not the copy.
  expect(shown().id).toBe(1);
  await page.onDeletePlay();
  expect(await app.repository.playsService.getAllPlayIds()).toEqual([copy?.id, 2]);
});

test('editing a play that was deleted elsewhere is not reported as done', async () => {
  // Deletes the play behind the page's back: the store still has it, so a standing can still be
  // found.
  await PlaysModule.delete(app, { id: 1 });
  await expect(page.onChangeResult(standingOf('Nora'), { winner: true })).rejects.toThrow();
});
