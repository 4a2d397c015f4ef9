/*
 * Follows the player page from its reading to its changes, on a restored backup with a fixed date.
 * A test opens the page for a player or for all plays, reads, and then looks at the selected
 * state. Opening alone loads nothing, which some tests use to look at the page before its list is
 * there. Changes go through the operations of the page and are checked in the store, the database
 * or the files.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll, testApp } from '#/app/test_app';
import { UNDATED } from '#/extensions/date_time';
import { updatePlayers } from '#/lists/players';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayerState } from '#/models/player_state';
import { deleteForgottenFiles } from '#/modules/keep_files_tidy';
import { testBackup } from '#/services/backup/test_backup';
import { PlaysCommons } from '#/statistics/plays_commons';
import {
  PlayerFiguresViewModel,
  PlayerPlaysViewModel,
  PlayerShowContainerViewModel,
} from './player_show_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
let pageApp: App;
let page: ReturnType<typeof PlayerShowContainerViewModel.operations>;

beforeEach(async () => {
  // Only Date is faked. Timers stay real, so asynchronous work that waits for them still goes on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
  // Ana is in play 2, which counts twice and is won, in play 3, and in play 4, which is not for
  // statistics. Ben shares play 2 with her. Anna is in play 1 alone, from 2019.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Attic' }],
      players: [{ name: 'Ana' }, { name: 'Ben', me: 1 }, { name: 'Anna' }],
      plays: [
        { gameId: 1, playDate: '2019-01-01' },
        { gameId: 1, playDate: '2024-03-01', quantity: 2 },
        { gameId: 2, playDate: '2024-03-10 20:00:00' },
        { gameId: 2, playDate: '2024-03-09', noInStats: 1 },
      ],
      playersPlays: [
        { playId: 1, playerId: 3 },
        { playId: 2, playerId: 1, winner: 1 },
        { playId: 2, playerId: 2 },
        { playId: 3, playerId: 1 },
        { playId: 4, playerId: 1 },
      ],
    }),
  );
  // Fills the list of players in the store, in which named() looks them up.
  await updatePlayers(app);
  open(null);
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Replaces both the page and its operations, so a test that opens a second page must not keep the
 * operations of the first.
 */
function open(player: PlayerState | null) {
  pageApp = openPage(app, '/player', player);
  page = PlayerShowContainerViewModel.operations(pageApp);
}
const read = async () => {
  await Promise.all([
    readAll(pageApp, PlayerShowContainerViewModel),
    readAll(pageApp, PlayerFiguresViewModel),
  ]);
};
const shown = () => PlayerShowContainerViewModel.select(pageApp.store.getState());
const playIds = () =>
  PlayerPlaysViewModel.select(pageApp.store.getState()).plays.map(({ id }) => id);
/**
 * Looks in the store and not in the database, so it gives the player as last loaded there.
 */
const named = (name: string) =>
  app.store.getState().players.players?.find(player => player.name === name) as PlayerState;
const show = (name: string) => {
  open(named(name));
  return read();
};

test('the figures leave out what is not for statistics, the list of plays has everything', async () => {
  await show('Ana');
  // Play 2 counts twice and play 3 once: 3 plays, 2 of them won. Play 4 is the one left out. With
  // Harbour at 2 plays and Attic at 1, the h-index is 1.
  expect(shown()).toMatchObject({
    infoPlayer: { playsCount: 3, playsWin: 2 },
    leftOut: 1,
    hIndex: 1,
  });
  // Both plays are from March 2024 and fall into the last bar, which therefore equals the total.
  expect(shown().rangeDates.at(-1)?.infoPlayer).toMatchObject({ playsCount: 3, playsWin: 2 });
  // The newest play comes first, and play 4 is in the list although the figures leave it out.
  expect(playIds()).toEqual([3, 4, 2]);

  page.changeGamesSort('NAME');
  // The order is kept in the state apart from the games, so the test sorts them itself as the page
  // would.
  const sorted = PlaysCommons.sortInfoGames(shown().infoGames, shown().playerGamesSort);
  expect(sorted.map(({ game }) => game.name)).toEqual(['Attic', 'Harbour']);

  open(null);
  page.changePeriod({ ...PlayRangeState.init(), playRange: 'ALL' });
  await read();
  // Over the whole log the plays count 1 + 2 + 1 = 4. There are no wins, since nobody's victories
  // are meant.
  expect(shown()).toMatchObject({
    infoPlayer: { playsCount: 4, playsWin: 0 },
    leftOut: 1,
  });
  expect(playIds()).toEqual([3, 4, 2, 1]);
});

test('a bar of the chart has its plays before the list of all plays is there', async () => {
  open(named('Ana'));
  // Both days belong to the range: play 2 is on the first and play 4 on the last, while play 3 is
  // a day later. The list in the store is still empty, as nothing has been read.
  const ids = (await page.readPlays(['2024-03-01', '2024-03-09'])).map(({ id }) => id);
  expect([ids, playIds()]).toEqual([[4, 2], []]);
});

test.each(['0000-00-00', '2016-05-00', ''])('a play dated "%s" has no date', async playDate => {
  // Written with SQL, so the odd date is in the table exactly as given.
  await app.repository.database.run('UPDATE Plays SET playDate = ? WHERE id = 1', [playDate]);
  page.changePeriod({ ...PlayRangeState.init(), playRange: 'ALL' });
  await read();
  // The play is not lost: it gets a bar of its own in front of the dated ones.
  expect(shown().rangeDates[0]).toMatchObject({
    firstDay: UNDATED,
    infoPlayer: { playsCount: 1 },
  });
});

test('of two periods chosen quickly the last one shows', async () => {
  open(named('Ana'));
  // Not awaited, so this reading is still under way when the period changes and the second one
  // starts.
  const first = read();
  page.changePeriod({ ...PlayRangeState.init(), playRange: 'ALL' });
  const second = read();
  await Promise.all([first, second]);
  expect(playIds()).toEqual([3, 4, 2]);
  expect(shown().playRange.playRange).toBe('ALL');
});

test('two entries for one person become one, unless both were at one table', async () => {
  await show('Ana');
  // Ana and Ben both sat at play 2. A player cannot be merged with herself either, whereas Ana and
  // Anna never met in a play.
  expect(await page.canMerge(named('Ana'), named('Ben'))).toBe(false);
  expect(await page.canMerge(named('Ana'), named('Ana'))).toBe(false);
  expect(await page.canMerge(named('Ana'), named('Anna'))).toBe(true);
  await page.merge(named('Ana'), named('Anna'));
  page.changePeriod({ ...PlayRangeState.init(), playRange: 'ALL' });
  await read();
  // Play 1 was Anna's and now belongs to Ana, so it joins the list as the oldest. Of three players
  // two are left.
  expect(playIds()).toEqual([3, 4, 2, 1]);
  expect(await app.repository.playersService.getPlayers()).toHaveLength(2);
});

test('a new photo takes the place of the old one, also among the files', async () => {
  await show('Ana');
  // Files that no row uses are deleted first, so the names that remain are those of photos in use.
  const photos = async () => {
    await deleteForgottenFiles(app);
    return (await app.files.getImages()).map(({ name }) => name);
  };
  await page.savePhoto(named('Ana'), new Blob(['first']));
  await read();
  const [first] = await photos();
  expect(shown()).toMatchObject({ player: { image: first }, infoPlayer: { playsCount: 3 } });

  // The faked clock stands still by itself, so without this line both photos would be saved at the
  // same moment.
  vi.setSystemTime(new Date('2024-03-10T12:00:01'));
  await page.savePhoto(shown().player as PlayerState, new Blob(['second']));
  await read();
  // A single name is left, and it is the one in the player's row: the first photo has gone with
  // the tidying.
  expect(await photos()).toEqual([shown().player?.image]);
  await page.savePhoto(shown().player as PlayerState, null);
  await read();
  expect([await photos(), shown().player?.image]).toEqual([[], null]);

  // The file fits on the device, and the row does not.
  const full = new Error('full');
  // Only the next update of the row fails. The error has to reach the caller, and the tidying must
  // find the new file unused and delete it.
  vi.spyOn(app.repository.playersService, 'updatePlayerImage').mockRejectedValueOnce(full);
  await expect(page.savePhoto(named('Ana'), new Blob(['third']))).rejects.toBe(full);
  expect(await photos()).toEqual([]);
});

test('the plays of a deleted player stay', async () => {
  // Anna is the only player of play 1, which must survive without her: all four plays are still
  // there.
  await page.deletePlayer(named('Anna'));
  expect(await app.repository.playersService.getPlayers()).toHaveLength(2);
  expect(await app.repository.playsService.getAllPlayIds()).toHaveLength(4);
});
