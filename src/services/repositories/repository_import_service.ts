import { GameRepository } from '#/models/repository/game_repository';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import type { New } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

type Changes<Row> = readonly (readonly [id: number, changes: Partial<Row>])[];

/** A play of BGG with the results of its players, which get its id when it has one. */
export type NewPlay = Readonly<{
  play: New<PlaysRepository> & Readonly<{ bggPlayId: number }>;
  results: readonly Omit<New<PlayersPlaysRepository>, 'playId'>[];
}>;

/** Many rows at once, as they come from BGG. Each call stores all of its rows or none. */
export class RepositoryImportService extends DatabaseService {
  readonly #games = new Table(this, GameRepository);
  readonly #plays = new Table(this, PlaysRepository);
  readonly #results = new Table(this, PlayersPlaysRepository);

  /** The user may have added one of them since BGG was asked: that one stays as it is. */
  addGames(games: readonly GameRepository[]): Promise<void> {
    return this.transaction(async tx => {
      const known = await tx.#games.all('WHERE bggId IN (SELECT value FROM json_each(?))', [
        games.flatMap(({ bggId }) => bggId ?? []),
      ]);
      const bggIds = new Set(known.map(({ bggId }) => bggId));
      await tx.#games.insertAll(games.filter(({ bggId }) => !bggIds.has(bggId)));
    });
  }

  updateGames(changes: Changes<GameRepository>): Promise<void> {
    return this.#games.setEach(changes);
  }

  /** Leaves out those that the log has by now. */
  addPlays(plays: readonly NewPlay[]): Promise<void> {
    const bggPlayIds = plays.map(({ play }) => play.bggPlayId);
    return this.transaction(async tx => {
      const read = async () => {
        const rows = await tx.#plays.all('WHERE bggPlayId IN (SELECT value FROM json_each(?))', [
          bggPlayIds,
        ]);
        return new Map(rows.map(({ id, bggPlayId }) => [bggPlayId, id]));
      };
      const known = await read();
      const unknown = plays.filter(({ play }) => !known.has(play.bggPlayId));
      await tx.#plays.insertAll(unknown.map(({ play }) => play));
      const ids = await read();
      await tx.#results.insertAll(
        unknown.flatMap(({ play, results }) =>
          results.map(result => ({ ...result, playId: ids.get(play.bggPlayId) as number })),
        ),
      );
    });
  }

  updatePlays(changes: Changes<PlaysRepository>): Promise<void> {
    return this.#plays.setEach(changes);
  }

  updateResults(changes: Changes<PlayersPlaysRepository>): Promise<void> {
    return this.#results.setEach(changes);
  }
}
