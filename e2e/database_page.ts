import { sharedDatabase } from '#/services/database/shared_database';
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
