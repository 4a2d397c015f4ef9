import {
  closeSharedDatabase,
  inNewDatabase,
  sharedDatabase,
} from '#/services/database/shared_database';
import { RepositoryService } from '#/services/repositories/repository_service';
import { storageErrorText } from '#/services/storage_error';

/** The test calls these functions in the page, with the real database. */
const page = {
  /** Saves plays of four until the page or the disk ends, and tells of each one that is stored. */
  async savePlays() {
    try {
      for (;;) {
        const play = await sharedDatabase().transaction(async inner => {
          const { id } = await inner.run(
            "INSERT INTO Plays (playDate, gameId, notes) VALUES ('2024-03-07 20:15:00', 1, ?)",
            ['A long evening. '.repeat(200)],
          );
          for (const player of [1, 2, 3, 4]) {
            await inner.run('INSERT INTO PlayersPlays (playId, playerId) VALUES (?, ?)', [
              id,
              player,
            ]);
          }
          return id;
        });
        console.log(`saved ${play}`);
      }
    } catch (error) {
      return storageErrorText(error);
    }
  },

  /** Writes a long log, and then over a part of its file. The page has to be loaded anew. */
  async damage(start: number) {
    await sharedDatabase().runAll(
      Array.from({ length: 500 }, () => [
        "INSERT INTO Plays (playDate, gameId, notes) VALUES ('2024-03-07', 1, ?)",
        ['A long evening. '.repeat(100)],
      ]),
    );
    await closeSharedDatabase();
    const root = await navigator.storage.getDirectory();
    const pool = await (await root.getDirectoryHandle('database')).getDirectoryHandle('.opaque');
    for await (const file of pool.values() as AsyncIterable<FileSystemFileHandle>) {
      if ((await file.getFile()).size < 100_000) continue;
      const writer = await file.createWritable({ keepExistingData: true });
      await writer.write({ type: 'write', position: start, data: new Uint8Array(50_000).fill(7) });
      await writer.close();
    }
  },

  async saveSecurely() {
    await sharedDatabase().run("INSERT INTO Plays (playDate, gameId) VALUES ('2024-03-07', 1)");
    await new RepositoryService().maintenanceService.secureChanges();
  },

  /** Writes over the log of changes, before the database is opened. */
  async damageChanges() {
    const root = await navigator.storage.getDirectory();
    const pool = await (await root.getDirectoryHandle('database')).getDirectoryHandle('.opaque');
    for await (const file of pool.values() as AsyncIterable<FileSystemFileHandle>) {
      const content = await file.getFile();
      // Each file of the pool begins with its name there.
      if (!(await content.slice(0, 512).text()).includes('.db-wal')) continue;
      const data = new Uint8Array(content.size - 4096);
      const writer = await file.createWritable({ keepExistingData: true });
      await writer.write({ type: 'write', position: 4096, data });
      await writer.close();
      return data.length;
    }
    return 0;
  },

  isDamaged: () => new RepositoryService().maintenanceService.isDamaged(),

  /** Puts a log of one play in the place of the damaged one, or stops before its end. */
  startAnew: (isWhole: boolean) =>
    inNewDatabase(async () => {
      await sharedDatabase().run("INSERT INTO Plays (playDate, gameId) VALUES ('2024-03-08', 2)");
      if (!isWhole) throw new Error('The device is full');
    }),

  async inspect() {
    const database = sharedDatabase();
    const plays = await database.all(`
      SELECT id, (SELECT count(*) FROM PlayersPlays WHERE playId = Plays.id) AS players FROM Plays`);
    return {
      plays: plays.map(play => play.id as number),
      halfPlays: plays.filter(play => play.players !== 4).length,
      strayPlayers: await database.number(
        'SELECT count(*) FROM PlayersPlays WHERE playId NOT IN (SELECT id FROM Plays)',
      ),
      integrity: (await database.all('PRAGMA integrity_check'))[0]?.integrity_check,
    };
  },
};

export type DatabasePage = typeof page;
Object.assign(globalThis, { database: page });
