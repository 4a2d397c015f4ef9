/*
 * Writes batches of games, players, locations and plays to the database, as new rows or as partial
 * changes by id. Apart from new plays, a batch goes to a single table as it is. New plays need two
 * tables in one transaction: the plays go in first, their ids are read back through `bggPlayId`,
 * and the results follow with those ids.
 */
import { GameRepository } from '#/models/repository/game_repository';
import { LocationRepository } from '#/models/repository/location_repository';
import { PlayerRepository } from '#/models/repository/player_repository';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import { DatabaseService } from '#/services/database_service';
import { Table } from '#/services/database_table';

/**
 * Pairs of a row id and just the fields to change, so one batch can change different fields in
 * different rows.
 */
type Changes<Row> = readonly (readonly [id: number, changes: Partial<Row>])[];

/** A play of BGG with the results of its players, which get its id when it has one. */
export type NewPlay = Readonly<{
  play: PlaysRepository & Readonly<{ bggPlayId: number }>;
  results: readonly Omit<PlayersPlaysRepository, 'playId'>[];
}>;

/** Many rows at once, as they come from BGG. Each call stores all of its rows or none. */
export class RepositoryImportService extends DatabaseService {
  readonly #games = new Table(this, GameRepository);
  readonly #players = new Table(this, PlayerRepository);
  readonly #locations = new Table(this, LocationRepository);
  readonly #plays = new Table(this, PlaysRepository);
  readonly #results = new Table(this, PlayersPlaysRepository);

  addGames(games: readonly GameRepository[]): Promise<void> {
    return this.#games.insertAll(games);
  }

  updateGames(changes: Changes<GameRepository>): Promise<void> {
    return this.#games.setEach(changes);
  }

  addPlayers(players: readonly PlayerRepository[]): Promise<void> {
    return this.#players.insertAll(players);
  }

  addLocations(locations: readonly LocationRepository[]): Promise<void> {
    return this.#locations.insertAll(locations);
  }

  addPlays(plays: readonly NewPlay[]): Promise<void> {
    return this.transaction(async tx => {
      await tx.#plays.insertAll(plays.map(({ play }) => play));
      // `insertAll` gives back no ids, so the plays are looked up by `bggPlayId`, which works only
      // after they are stored.
      const rows = await tx.#plays.all('WHERE bggPlayId IN (SELECT value FROM json_each(?))', [
        plays.map(({ play }) => play.bggPlayId),
      ]);
      // A play stored with id 5 and `bggPlayId` 900 becomes 900 → 5 here. For a repeated
      // `bggPlayId` the map keeps the last row, so the link to the results relies on it being
      // unique.
      const ids = new Map(rows.map(({ id, bggPlayId }) => [bggPlayId, id]));
      await tx.#results.insertAll(
        plays.flatMap(({ play, results }) =>
          results.map(result => ({ ...result, playId: ids.get(play.bggPlayId) as number })),
        ),
      );
    });
  }

  updatePlays(changes: Changes<PlaysRepository>): Promise<void> {
    return this.#plays.setEach(changes);
  }
}
