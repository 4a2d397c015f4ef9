/*
 * Compares the counting queries with the same numbers worked out in plain TypeScript from a
 * generated log. The log is adapted with leagues, hidden games and expansions, then restored once
 * into an in-memory database that the tests share. The last test restores a tiny log of its own in
 * its place, so it has to stay last.
 */
import { beforeAll, expect, test } from 'vitest';
import { getQuantityPlays, getQuantityWinPlays, groupBy } from '#/extensions/list';
import { testBackup } from '#/services/backup/test_backup';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { createDemoLog } from '#/services/demo/demo_log';
import { RepositoryBackupService } from '#/services/repositories/repository_backup_service';
import { RepositoryCountsService } from '#/services/repositories/repository_counts_service';
import { RepositoryStatisticsService } from '#/services/repositories/repository_statistics_service';

const log = createDemoLog({ games: 80, plays: 500 });
/**
 * Every third play belongs to a league: play 3 to league 2, play 6 to league 1, play 4 to none.
 */
const plays = log.plays.map(play => ({
  ...play,
  leagueId: play.id % 3 === 0 ? 1 + (play.id % 2) : null,
}));
/**
 * Game 7 is hidden and game 5 is an expansion; game 35 is both, so the two conditions are also
 * tested together.
 */
const games = log.games.map(game => ({
  ...game,
  visible: Number(game.id % 7 !== 0),
  expansion: Number(game.id % 5 === 0),
}));
const counts = new RepositoryCountsService();

beforeAll(async () => {
  useMemoryDatabase();
  await new RepositoryBackupService().restoreBackup({ ...log, games, plays });
});

/** Counts in the test what the queries count in the database. */
const countBy = <Item>(
  items: readonly Item[],
  idOf: (item: Item) => number | null,
  count: (items: readonly Item[]) => number,
) =>
  new Map(
    [...groupBy(items, idOf)].flatMap(([id, group]) => (id === null ? [] : [[id, count(group)]])),
  );

test('counts the plays and wins of players, and the plays of leagues and places', async () => {
  // Each seat takes over the quantity of its play, since one logged play can stand for several.
  // Counting by seat agrees with the query, which takes each play once per player, only while
  // nobody sits twice at a table in this log.
  const results = log.playersPlays.map(result => {
    const play = plays.find(({ id }) => id === result.playId);
    return {
      ...result,
      quantity: play?.quantity ?? 0,
      noInStats: play?.noInStats,
      winner: result.winner ?? 0,
    };
  });
  expect(await counts.getPlaysByPlayer()).toEqual(
    countBy(results, ({ playerId }) => playerId, getQuantityPlays),
  );
  // A missing or zero mark falls in the `false` group, just as `noInStats IS NOT 1` accepts null
  // in SQL.
  const ofTwo = groupBy(
    results.filter(({ playerId }) => playerId === 2),
    ({ noInStats }) => noInStats === 1,
  );
  expect(await counts.getPlaysOfPlayer(2)).toEqual({
    countPlays: getQuantityPlays(ofTwo.get(false) ?? []),
    countWins: getQuantityWinPlays(ofTwo.get(false) ?? []),
    leftOut: getQuantityPlays(ofTwo.get(true) ?? []),
  });
  // Without GROUP BY the query returns a row even if no play matches, so an unknown player gets
  // zeros.
  expect(await counts.getPlaysOfPlayer(99)).toEqual({ countPlays: 0, countWins: 0, leftOut: 0 });
  expect(await counts.getPlaysByLeague()).toEqual(
    new Map(
      [...groupBy(plays, ({ leagueId }) => leagueId)].flatMap(([id, ofLeague]) =>
        id === null
          ? []
          : [[id, Object.fromEntries(countBy(ofLeague, ({ gameId }) => gameId, getQuantityPlays))]],
      ),
    ),
  );
  expect(await counts.getPlaysByLocation()).toEqual(
    countBy(plays, ({ locationId }) => locationId, getQuantityPlays),
  );
});

test('knows how often and when last each game was played', async () => {
  const byGame = await counts.getPlaysByGame();
  // Makes sure that the loop below has games to check.
  expect(byGame.size).toBeGreaterThan(20);
  for (const [gameId, own] of groupBy(plays, play => play.gameId)) {
    expect(byGame.get(gameId)).toEqual({
      gameId,
      countPlays: getQuantityPlays(own),
      lastPlay: own
        .map(({ playDate }) => playDate)
        .toSorted()
        .at(-1),
    });
  }
});

test('knows how often a player has played each game', async () => {
  // The set holds each play once, however many seats the player has in it.
  const playIds = new Set(log.playersPlays.flatMap(r => (r.playerId === 2 ? r.playId : [])));
  expect(await counts.getPlaysByGameOfPlayer(2)).toEqual(
    countBy(
      plays.filter(({ id }) => playIds.has(id)),
      ({ gameId }) => gameId,
      getQuantityPlays,
    ),
  );
});

test('counts the collection, with and without expansions', async () => {
  for (const withExpansions of [true, false]) {
    // Hidden games are left out in both rounds; game 5 counts only in the first.
    const shown = games.filter(
      ({ visible, expansion }) => visible === 1 && (withExpansions || expansion === 0),
    );
    expect(await counts.getCollection({ withExpansions })).toMatchObject({
      ALL: shown.length,
      OWN: shown.filter(({ own }) => own === 1).length,
      WISHLIST: shown.filter(({ wishlist }) => wishlist === 1).length,
      FORTRADE: 0,
    });
  }
  expect(await counts.getPlays()).toBe(getQuantityPlays(plays));
});

test('whoever sits at a table twice has played once, and won if one of the seats has', async () => {
  await new RepositoryBackupService().restoreBackup(
    testBackup({
      games: [{ name: 'Quillmoor' }],
      players: [{ name: 'Tom' }],
      plays: [{ gameId: 1, playDate: '2024-03-07', quantity: 3 }],
      playersPlays: [
        { playId: 1, playerId: 1, winner: 1 },
        { playId: 1, playerId: 1, winner: 0 },
      ],
    }),
  );
  // Two seats in one play of quantity 3 make 3 plays, not 6. The winner is the maximum of 1 and 0,
  // so all 3 count as won.
  const once = new Map([[1, 3]]);
  expect(await counts.getPlaysByPlayer()).toEqual(once);
  expect(await counts.getPlaysByGameOfPlayer(1)).toEqual(once);
  expect(await counts.getPlaysOfPlayer(1)).toEqual({ countPlays: 3, countWins: 3, leftOut: 0 });
  expect(await new RepositoryStatisticsService().getPlayerTotals(1)).toMatchObject([
    { playsCount: 3, playsWin: 3 },
  ]);
});
