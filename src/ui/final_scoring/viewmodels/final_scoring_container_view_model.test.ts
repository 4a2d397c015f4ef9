/*
 * Runs the score sheet against a test app with a restored backup, from entering points to taking
 * them over into the play. `beforeEach` builds fresh data and opens play 1. The tests then enter
 * points through `sheet`, read what is shown from the store with `points` and `winners`, and read
 * what the play has stored with `results`. Calling `open` again loads the sheet anew from the
 * database, which stands in for a restart.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { PlayState } from '#/models/play_state';
import type { PlayerState } from '#/models/player_state';
import type { TeamState } from '#/models/team_state';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { RepositoryPlaysService } from '#/services/repositories/repository_plays_service';
import { getStandings, type Standing } from '#/statistics/standings';
import { LoadCurrentPlayAction } from '#/store/current_play';
import { FinalScoringContainerViewModel } from '#/ui/final_scoring/viewmodels/final_scoring_container_view_model';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';

const [TOWNS, ROADS] = [1, 2];
/** Two of the three are the anonymous player. */
const [ANA, FIRST, SECOND] = [1, 2, 3];

let app: Awaited<ReturnType<typeof testApp>>;
let sheet: ReturnType<typeof FinalScoringContainerViewModel.operations>;

/**
 * `onLoad` takes the play and its categories from the store, so the play is dispatched and
 * `readAll` awaited before it.
 */
async function open(playId: number) {
  const play = await PlaysModule.getPlaysById(app, playId);
  if (!play) throw new Error(`No play ${playId}`);
  app.store.dispatch(LoadCurrentPlayAction(play));
  await readAll(app, PlayShowContainerViewModel);
  await sheet.onLoad();
}

const { select } = FinalScoringContainerViewModel;
const shownPlay = () => app.store.getState().currentPlay.play as PlayState;
const lineupOf = (teams: readonly TeamState[]) => ({ useTeams: true, players: [], teams });
/**
 * One inner array per column, with the points in the order of the categories: [[5, null]] is a
 * single player with 5 for the towns and nothing for the roads.
 */
const points = () =>
  select(app.store.getState()).finalScorings.map(({ categories }) =>
    categories.map(category => category.points),
  );
const winners = () =>
  select(app.store.getState()).finalScorings.map(({ winner }) => winner ?? false);
/**
 * Reads the play from the database and not from the store, so it shows what was really written.
 */
const results = async (playId = 1) =>
  (await PlaysModule.getPlaysById(app, playId))?.players.map(({ score, winner }) => [
    score,
    winner ?? false,
  ]);

beforeEach(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Golf', calculateWinner: 1 }],
      players: [
        { name: 'Ana', me: 1 },
        { name: '', isAnonymous: 1 },
        { name: 'Bo' },
        { name: 'Cleo' },
      ],
      plays: [
        { gameId: 1, playDate: '2024-03-02 20:00:00' },
        { gameId: 2, playDate: '2024-03-03 20:00:00' },
        { gameId: 1, playDate: '2024-03-04 20:00:00' },
      ],
      playersPlays: [
        { playId: 1, playerId: 1, score: 3, winner: 1 },
        { playId: 1, playerId: 2, score: 1 },
        { playId: 1, playerId: 2 },
        { playId: 2, playerId: 1 },
        { playId: 2, playerId: 2 },
        { playId: 3, playerId: 1, team: 2 },
        { playId: 3, playerId: 2, team: 1 },
        { playId: 3, playerId: 3, team: 2 },
        { playId: 3, playerId: 4, team: 1 },
      ],
      finalScoringCategories: [
        { gameId: 1, name: 'Towns' },
        { gameId: 1, name: 'Roads' },
        { gameId: 2, name: 'Strokes' },
      ],
    }),
  );
  // The operations ask the store for the current play on every call, so this one object also
  // serves the other plays a test opens.
  sheet = FinalScoringContainerViewModel.operations(app);
  await open(1);
});

test('points of quick fingers are all kept, each player in a column of their own', async () => {
  // The calls start without waiting for each other, and two of them go to the same cell. The later
  // one, 5, has to win.
  await Promise.all([
    sheet.onChangePoints(FIRST, TOWNS, 4),
    sheet.onChangePoints(FIRST, TOWNS, 5),
    sheet.onChangePoints(SECOND, ROADS, 7),
  ]);
  const entered = [
    [null, null],
    [5, null],
    [null, 7],
  ];
  expect(points()).toEqual(entered);
  await open(2);
  await open(1);
  expect(points()).toEqual(entered);
  const { finalScoring } = await app.repository.backupService.getBackup();
  // Three entries leave two rows, as the second one for FIRST updates the row that the first one
  // added.
  expect(finalScoring).toHaveLength(2);
});

test('equal totals share the victory until the user says otherwise', async () => {
  await sheet.onChangePoints(FIRST, TOWNS, 7);
  await sheet.onChangePoints(SECOND, ROADS, 7);
  expect(winners()).toEqual([false, true, true]);
  sheet.onToggleWinner(FIRST);
  expect(winners()).toEqual([false, false, true]);
  // Ana's 2 does not change who is best: before and after, it is FIRST and SECOND with 7. So the
  // user's choice stays. Computing the winners again would bring FIRST back.
  await sheet.onChangePoints(ANA, TOWNS, 2);
  expect(winners()).toEqual([false, false, true]);
});

test('points that were entered before a restart come with their winner, those of the play with its own', async () => {
  await sheet.onChangePoints(FIRST, TOWNS, 7);
  // The play still has 1 for FIRST while the sheet has 7. This difference makes `onLoad` compute
  // the winners instead of taking Ana's victory from the play.
  await open(1);
  expect(winners()).toEqual([false, true, false]);
  sheet.onToggleWinner(ANA);
  await sheet.onSaveInPlay();
  await open(1);
  // Now the totals agree with the play, so its winners are shown as they are, even though Ana's
  // total is not the best.
  expect(winners()).toEqual([true, true, false]);
});

test('if the lowest score wins, players without points do not', async () => {
  await open(2);
  // Result 5 has no points yet. If null went into the minimum, it would count as 0 and beat the 5;
  // `findBest` leaves it out.
  await sheet.onChangePoints(4, 3, 5);
  expect(winners()).toEqual([true, false]);
  await sheet.onChangePoints(5, 3, 4);
  expect(winners()).toEqual([false, true]);
});

test('players with an empty sheet keep the score of the play', async () => {
  await sheet.onChangePoints(FIRST, TOWNS, 7);
  await sheet.onSaveInPlay();
  expect(await results()).toEqual([
    [3, false],
    [7, true],
    [null, false],
  ]);
});

test('a team has one column, and all its members have its total and its victory', async () => {
  await open(3);
  const columns = () => select(app.store.getState()).finalScorings;
  expect(columns().map(({ team }) => team?.players.map(({ name }) => name))).toEqual([
    ['', 'Cleo'],
    ['Ana', 'Bo'],
  ]);
  // The id of a column is that of one member's result, yet points entered under it are stored for
  // the whole team.
  const [first, second] = columns().map(({ playersPlays }) => playersPlays.id);
  await sheet.onChangePoints(first ?? 0, TOWNS, 4);
  await sheet.onChangePoints(second ?? 0, TOWNS, 9);
  await sheet.onSaveInPlay();
  expect(await sheet.hasChanges()).toBe(false);
  // Listed by seat, not by column: Ana and Bo, in seats one and three, have the 9 of the second
  // column.
  expect(await results(3)).toEqual([
    [9, true],
    [4, false],
    [9, true],
    [4, false],
  ]);

  // If the member who holds a team's points leaves, the team keeps them.
  await app.repository.playsService.deletePlayersPlaysById(first ?? 0);
  // Loading looks through the rows of all members, so the copy of a remaining one is enough to
  // keep the 4.
  await open(3);
  expect(points()).toEqual([
    [4, null],
    [9, null],
  ]);
});

test('a new member of a team gets its points in the sheet, and loses their own', async () => {
  await open(3);
  const [first, second] = select(app.store.getState()).finalScorings;
  await sheet.onChangePoints(first?.playersPlays.id ?? 0, TOWNS, 4);
  await sheet.onChangePoints(second?.playersPlays.id ?? 0, TOWNS, 9);
  const { teams, ...lineup } = lineupOf(PlayState.getTeamsState(shownPlay()));
  // Ana sits in the first seat, and leaves the second team for the first one.
  const ana = shownPlay().players[0]?.player as PlayerState;
  await PlayShowContainerViewModel.operations(app).onChangePlayersAndTeams({
    ...lineup,
    teams: teams.map(each => ({
      ...each,
      players: [
        ...(each.team === 1 ? [ana] : []),
        ...each.players.filter(({ id }) => id !== ana.id),
      ],
    })),
  });
  await open(3);
  // Ana had a stored 9 from her old team and is now listed first in the new one. Loading takes the
  // first points it finds among the members, so a leftover 9 could appear in place of the 4.
  expect(points()).toEqual([
    [4, null],
    [9, null],
  ]);
});

test('the play takes totals and winners over only when it is told to', async () => {
  await sheet.onChangePoints(ANA, TOWNS, 3);
  await sheet.onChangePoints(FIRST, ROADS, 1);
  await sheet.onChangePoints(SECOND, ROADS, 0);
  // Ana's 3 and the 1 of FIRST equal the scores in the play. What differs is the 0 of SECOND,
  // where the play has null, so the two must not be treated alike.
  expect(await sheet.hasChanges()).toBe(true);
  expect(await results()).toEqual([
    [3, true],
    [1, false],
    [null, false],
  ]);
  await sheet.onSaveInPlay();
  expect(await sheet.hasChanges()).toBe(false);

  sheet.onToggleWinner(SECOND);
  // All scores agree by now; a changed winner alone has to count as a change.
  expect(await sheet.hasChanges()).toBe(true);
  await sheet.onSaveInPlay();
  expect(await results()).toEqual([
    [3, true],
    [1, false],
    [0, true],
  ]);
  // The open play in the store must show the new winner too, not just the database.
  expect(app.store.getState().currentPlay.play?.players[2]).toMatchObject({ winner: true });
});

test('no points tell whether the players have beaten the game', async () => {
  const play = PlayShowContainerViewModel.operations(app);
  await play.onChangePlayersAndTeams(lineupOf(PlayState.getTeamsStateForceTeam1(shownPlay())));
  // null stands for a game that is not decided yet. The points entered are 5, 5 and 6, and
  // whatever they are, all three members must keep the result that was set before.
  for (const winner of [null, false, true]) {
    const [team] = getStandings(shownPlay());
    await play.onChangeResult(team as Standing, { winner, score: null });
    await open(1);
    await sheet.onChangePoints(ANA, TOWNS, Number(winner) + 5);
    await sheet.onSaveInPlay();
    expect(shownPlay().players.map(result => result.winner)).toEqual([winner, winner, winner]);
  }
});

test('a play takes over all results or none', async () => {
  await sheet.onChangePoints(ANA, TOWNS, 30);
  const before = await results();
  const write = vi.spyOn(RepositoryPlaysService.prototype, 'updatePlayerPlayScoreAndWinner');
  // Of three results, the first write is answered and the second fails, which ends the save
  // halfway. The error has to reach the caller.
  write.mockResolvedValueOnce(1).mockRejectedValueOnce('full');
  await expect(sheet.onSaveInPlay()).rejects.toBe('full');
  write.mockRestore();
  expect(await results()).toEqual(before);
});
