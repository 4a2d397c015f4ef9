/*
 * Checks how `Database` orders statements, undoes failed work and reports changed tables, with
 * real SQL on an engine in memory. A new handle is opened before each test, and the tests count on
 * an empty Location table. Inside a transaction, statements have to go through the handle that it
 * passes in; those on the outer one wait until it is over.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Database } from '#/services/database/database';
import { memoryEngine } from '#/services/database/database_memory';
import { openDatabase } from '#/services/database/shared_database';

let database: Database;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  database = openDatabase(memoryEngine());
});

const add = (handle: Database, name: string) =>
  handle.run('INSERT INTO Location (name) VALUES (?)', [name]);
/**
 * Without an argument this asks the outer handle, so within a transaction the inner one has to be
 * passed.
 */
const names = async (handle = database) =>
  (await handle.all('SELECT name FROM Location ORDER BY id')).map(row => row.name);

test('a transaction keeps everybody else out until it is stored', async () => {
  const first = database.transaction(async inner => {
    await add(inner, 'a');
    // Not awaited here: it waits for this transaction to end, and the transaction would wait for
    // it.
    const other = add(database, 'other');
    await Promise.all([add(inner, 'b'), add(inner, 'c')]);
    // Within an object the promise is handed out still pending; returned bare, it would be awaited
    // before the commit.
    return { seen: await names(inner), other };
  });
  // Asked for before the first transaction gets to `other`, so it is ahead of that in the queue
  // and does not see its row.
  const second = database.transaction(async inner => names(inner));
  expect((await first).seen).toEqual(['a', 'b', 'c']);
  expect(await second).toEqual(['a', 'b', 'c']);
  await (await first).other;
  expect(await names()).toEqual(['a', 'b', 'c', 'other']);
});

test('a failed transaction leaves nothing, a failed part of one only what is outside of it', async () => {
  const failure = new Error('cancelled');
  const failing = database.transaction(async inner => {
    await add(inner, 'lost');
    throw failure;
  });
  await expect(failing).rejects.toBe(failure);

  await database.transaction(async inner => {
    await add(inner, 'a');
    // A nested transaction is a savepoint: the NULL undoes "lost" but not "a", and the outer one
    // can go on once the error is caught.
    const part = inner.transaction(async innermost => {
      await add(innermost, 'lost');
      await innermost.run('INSERT INTO Location (name) VALUES (NULL)');
    });
    await expect(part).rejects.toThrow('NOT NULL');
    await inner.transaction(innermost => add(innermost, 'b'));
  });
  expect(await names()).toEqual(['a', 'b']);
});

test('a handle that outlives its transaction is refused', async () => {
  const inner = await database.transaction(async handle => handle);
  await expect(add(inner, 'late')).rejects.toThrow('over');
  expect(await names()).toEqual([]);
});

test('a transaction that asks the outer handle fails instead of hanging', async () => {
  await names();
  vi.useFakeTimers();
  const stuck = database.transaction(async inner => {
    await add(inner, 'a');
    await names();
  });
  // The expectation is attached before the clock moves, so that the rejection finds a handler as
  // soon as it comes.
  const result = expect(stuck).rejects.toThrow('stood still');
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  await result;
  expect(await names()).toEqual([]);
});

test('of many statements all count or none, unless the failing ones may be skipped', async () => {
  const statements = ['a', null, 'b'].map(
    name => ['INSERT INTO Location (name) VALUES (?)', [name]] as const,
  );
  await expect(database.runAll(statements)).rejects.toThrow('NOT NULL');
  expect(await names()).toEqual([]);
  // Only the null fails, so one error comes back and both names are stored.
  expect(await database.runAll(statements, { skipFailing: true })).toHaveLength(1);
  expect(await names()).toEqual(['a', 'b']);
});

test('values never become part of a statement, and none is forgotten', async () => {
  await add(database, "'); DROP TABLE Location; --");
  await add(database, 'b');
  // The whole list is bound to one placeholder. The 9 matches no row, and the repeated 2 still
  // gives its row once.
  const ids = [2, 9, 2];
  expect(
    await database.all('SELECT id FROM Location WHERE id IN (SELECT value FROM json_each(?))', [
      ids,
    ]),
  ).toEqual([{ id: 2 }]);
  // SQLite itself would take a value that was never bound for NULL and quietly find nothing.
  await expect(database.all('SELECT * FROM Location WHERE id = ?')).rejects.toThrow('0 values');
  expect(await names()).toEqual(["'); DROP TABLE Location; --", 'b']);
});

test('the exported bytes are a file that SQLite opens', async () => {
  await add(database, 'a');
  const bytes = await database.export();
  expect(new TextDecoder().decode(bytes.slice(0, 15))).toBe('SQLite format 3');
  expect([...bytes.slice(18, 20)]).toEqual([1, 1]);
});

test('closing stores what was asked for and refuses the rest', async () => {
  // Asked for before `close`, so it is ahead of the closing in the queue and still gets its id.
  const asked = add(database, 'a');
  await database.close();
  await expect(asked).resolves.toMatchObject({ id: 1 });
  await expect(add(database, 'b')).rejects.toThrow('closed');
});

test('it tells which tables have changed, once that can no longer be undone', async () => {
  const told: string[] = [];
  const handle = database.reportingTo(tables => told.push(...tables.toSorted()));
  // Empties the shared list first and swallows errors, so that failing work can be measured too.
  // The answer is that same list, to be compared before the next call.
  const toldOf = async (work: () => Promise<unknown>) => {
    told.length = 0;
    await work().catch(() => {});
    return told;
  };
  await names();

  expect(await toldOf(() => add(handle, 'a'))).toEqual(['Location']);
  expect(await toldOf(() => names(handle))).toEqual([]);
  expect(await toldOf(() => handle.run('UPDATE Location SET name = 1 WHERE id = 9'))).toEqual([]);
  // Already running when `toldOf` empties the list, but no report can be lost, as that happens
  // before the first await is over. If the check inside fails, the transaction is undone and the
  // list below stays empty, so the test still notices.
  const saving = handle.transaction(async inner => {
    await add(inner, 'b');
    await inner.transaction(part => part.run("INSERT INTO Player (name) VALUES ('c')"));
    expect(told).toEqual([]);
  });
  expect(await toldOf(() => saving)).toEqual(['Location', 'Player']);
  const failing = async () =>
    handle.transaction(async inner => {
      await add(inner, 'lost');
      throw new Error('cancelled');
    });
  expect(await toldOf(failing)).toEqual([]);
  // SQLite empties a table without looking at its rows.
  expect(await toldOf(() => handle.run('DELETE FROM Player'))).toEqual(['Player']);
});
