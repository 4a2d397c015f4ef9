/*
 * Checks the comparison from the database up to the view model, on a small restored backup and a
 * fixed date. Before each test the app is built anew and Ana is compared with Ben. A test that
 * changes the choice, the filter or the period reads again before it looks at the store.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import type { PlayerScore } from '#/models/player_score';
import { testBackup } from '#/services/backup/test_backup';
import { LoadStatPlayersAddPlayerIdsAction } from '#/store/stat_players';
import {
  ComparePlayersContainerViewModel,
  getComparedGames,
} from './compare_players_container_view_model';

/**
 * The ids follow the order of the players in the backup; games and plays are numbered from 1 in
 * the same way.
 */
const [ANA, BEN, CLEO] = [1, 2, 3];

let app: Awaited<ReturnType<typeof testApp>>;
let model: ReturnType<typeof ComparePlayersContainerViewModel.operations>;

const result = (playId: number, playerId: number, score: number, winner = 0) => ({
  playId,
  playerId,
  score,
  winner,
});

beforeEach(async () => {
  // Only Date is faked, so timers keep running as usual. The fixed day puts the plays of June 2024
  // inside the initial period and the one of 2020 outside it.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-06-10T12:00:00') });
  app = await testApp();
  // The plays differ on purpose: play 1 counts three times, play 2 has Cleo as a third player,
  // play 3 is a tie, play 4 is years older, and play 5 lacks Ben.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { name: 'Harbour', averageweight: 1.5 },
        { name: 'Attic', averageweight: 4 },
      ],
      players: [{ name: 'Ana' }, { name: 'Ben' }, { name: 'Cleo' }],
      plays: [
        { gameId: 1, playDate: '2024-06-01 20:00:00', quantity: 3 },
        { gameId: 2, playDate: '2024-06-02' },
        { gameId: 1, playDate: '2024-06-03' },
        { gameId: 1, playDate: '2020-01-01' },
        { gameId: 2, playDate: '2024-06-04' },
      ],
      playersPlays: [
        ...[result(1, ANA, 9, 1), result(1, BEN, 5)],
        ...[result(2, BEN, 30, 1), result(2, CLEO, 20), result(2, ANA, 10)],
        ...[result(3, ANA, 4, 1), result(3, BEN, 4, 1)],
        ...[result(4, ANA, 1), result(4, BEN, 2, 1)],
        ...[result(5, ANA, 7, 1), result(5, CLEO, 3)],
      ],
    }),
  );
  model = ComparePlayersContainerViewModel.operations(app);
  await compare(ANA, BEN);
});
afterEach(() => {
  vi.useRealTimers();
});

const select = () => ComparePlayersContainerViewModel.select(app.store.getState());

async function compare(...ids: number[]) {
  app.store.dispatch(LoadStatPlayersAddPlayerIdsAction(ids));
  await readAll(app, ComparePlayersContainerViewModel);
}

const plays = () => select().comparison?.plays.map(({ id }) => id);
const rows = (standings: readonly PlayerScore[] = []) =>
  standings.map(({ player, score, position }) => [player.name, score, position]);

test('compares the plays of the period in which all took part, and on demand nobody else', async () => {
  // Play 5 is out because Ben did not take part, play 4 because of its date.
  expect(plays()).toEqual([3, 2, 1]);
  model.changeOnlyThesePlayers(true);
  await readAll(app, ComparePlayersContainerViewModel);
  // Play 2 drops out, as Cleo took part in it too.
  expect(plays()).toEqual([3, 1]);
  model.changePeriod({ ...select().playRange, playRange: 'ALL' });
  await readAll(app, ComparePlayersContainerViewModel);
  // Without a limit on the period play 4 comes in, last because it is the oldest.
  expect(plays()).toEqual([3, 1, 4]);
});

test('the podiums agree with a count by hand', () => {
  const { comparison } = select();
  // Each of them won once alone, and once together. The play that Ana won alone was logged as three.
  expect(rows(comparison?.byWins)).toEqual([
    ['Ana', 4, 1],
    ['Ben', 2, 2],
  ]);
  // Both won the last play; before, Ben was second and first, Ana first and third.
  expect(rows(comparison?.byScore)).toEqual([
    ['Ben', 12, 1],
    ['Ana', 9, 2],
  ]);
  // Harbour has plays 1 and 3, so 3 + 1 = 4 plays. Ana won all 4 of them and Ben only the shared
  // one, which leaves Ana alone as the best.
  const games = getComparedGames(comparison?.plays ?? []).map(({ game, countPlays, winners }) => [
    game.name,
    countPlays,
    winners.map(({ name }) => name),
  ]);
  expect(games).toEqual([
    ['Attic', 1, ['Ben']],
    ['Harbour', 4, ['Ana']],
  ]);
});

test('deleted players leave the comparison', async () => {
  await compare(ANA, BEN, CLEO);
  // Play 2 is the only one in which all three took part.
  expect(plays()).toEqual([2]);
  await app.repository.playersService.deletePlayerById(CLEO);
  await readAll(app, ComparePlayersContainerViewModel);
  // The reading has dropped the id that no longer has a row. The plays are again those that Ana
  // and Ben share, play 2 included, although its third player is gone.
  expect(select().idPlayers).toEqual([ANA, BEN]);
  expect(plays()).toEqual([3, 2, 1]);
});
