import type { EditCollection } from '#/models/edit_collection';
import { CalculateWinner, CustomFieldEntities } from '#/models/enumerations';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { ItemRef } from '#/models/item_ref';
import { ComplexGameRepository } from '#/models/repository/complex_game_repository';
import { FinalScoringCategoryRepository } from '#/models/repository/final_scoring_category_repository';
import { GameRepository } from '#/models/repository/game_repository';
import { LentRepository } from '#/models/repository/lent_repository';
import type { Stored } from '#/models/repository/record';
import { readTexts } from '#/models/stored_values';
import { Table } from '#/services/database/database_table';
import { forgetPictures, getUsedIds, replaceReferences } from '#/services/database/references';
import { DatabaseService } from '#/services/repositories/database_service';
import { getItemRefChanges, getPictureLook } from '#/services/repositories/item_ref_changes';

type Game = Stored<GameRepository>;

/**
 * The games of the collection, and hidden ones that something else of the log still names: those
 * are found by id, but not in the lists of the collection.
 */
export class RepositoryGamesService extends DatabaseService {
  readonly #games = new Table(this, GameRepository);
  readonly #lents = new Table(this, LentRepository);
  readonly #complexGames = new Table(this, ComplexGameRepository);
  readonly #categories = new Table(this, FinalScoringCategoryRepository);

  getGames({ onlyVisible = true } = {}): Promise<Game[]> {
    return this.#games.all(`${onlyVisible ? 'WHERE visible = 1' : ''} ORDER BY name`);
  }

  /** The names of all games, hidden ones included: a search needs no more of them. */
  getNames(): Promise<{ id: number; name: string }[]> {
    return this.database.all('SELECT id, name FROM BoardGame', [], ({ id, name }) => ({
      id: id as number,
      name: name as string,
    }));
  }

  getGamesNoVisible(): Promise<Game[]> {
    return this.#games.all('WHERE visible = 0 ORDER BY name');
  }

  getGamesInBGG(): Promise<Game[]> {
    return this.#games.all('WHERE visible = 1 AND bggId <> 0 ORDER BY name');
  }

  /** The games of a designer or artist. */
  getGamesByPerson(name: string): Promise<Game[]> {
    return this.#games.all(
      'WHERE visible = 1 AND (designers LIKE ? OR artists LIKE ?) ORDER BY name',
      [`%${name}%`, `%${name}%`],
    );
  }

  getGamesByIds(ids: readonly number[]): Promise<Game[]> {
    return this.#games.all('WHERE id IN (SELECT value FROM json_each(?))', [ids]);
  }

  getGamesByBGGIds(bggIds: readonly number[]): Promise<Game[]> {
    return this.#games.all('WHERE bggId IN (SELECT value FROM json_each(?))', [bggIds]);
  }

  getGameById(id: number): Promise<Game | null> {
    return this.#games.get(id);
  }

  /** Until the next import, an old log may have a game twice. */
  getGameByBGGId(bggId: number): Promise<Game | null> {
    return this.#games.first('WHERE bggId = ? ORDER BY visible DESC', [bggId]);
  }

  /** The tags of all games, then those that only plays have. */
  async getAllTags(): Promise<string[]> {
    const lists = await this.database.all(
      `SELECT DISTINCT tags FROM BoardGame WHERE tags <> '' UNION ALL
       SELECT DISTINCT tags FROM Plays WHERE tags <> ''`,
      [],
      ({ tags }) => readTexts(String(tags)),
    );
    return [...new Set(lists.flat())];
  }

  /** The weight classes, which say how many points a place in a game gives. */
  getComplexGames(): Promise<Stored<ComplexGameRepository>[]> {
    return this.#complexGames.all('ORDER BY name');
  }

  addGame(game: GameRepository): Promise<number> {
    return this.#games.insert(game);
  }

  /** Its plays go with it: see `deleteOrHideGame`. */
  deleteGameById(id: number): Promise<number> {
    return this.#games.delete(id);
  }

  /** Takes a game out of the collection. It stays readable for the plays and others that name it. */
  deleteOrHideGame(id: number): Promise<void> {
    return this.transaction(async tx => {
      await tx.#lents.deleteAll('WHERE gameId = ?', [id]);
      const used = await getUsedIds(tx.database, GameRepository.table);
      if (used.has(id)) await tx.updateGameVisible(id, false);
      else await tx.deleteGameById(id);
    });
  }

  updateGameVisible(id: number, visible: boolean): Promise<number> {
    return this.#games.set(id, { visible: Number(visible) });
  }

  updateGameCollection(id: number, collection: EditCollection): Promise<number> {
    return this.#games.set(id, {
      ...GameRepository.statusOf(collection),
      wishlistpriority: collection.wishlistpriority,
    });
  }

  updateGameName(id: number, name: string): Promise<number> {
    return this.#games.set(id, { name });
  }

  updateGameNotes(id: number, notes: string | null): Promise<number> {
    return this.#games.set(id, { notes });
  }

  updateGameArtists(id: number, artists: string): Promise<number> {
    return this.#games.set(id, { artists });
  }

  updateGameAge(id: number, minAge: number): Promise<number> {
    return this.#games.set(id, { minAge });
  }

  updateGameYear(id: number, yearPublished: number): Promise<number> {
    return this.#games.set(id, { yearPublished });
  }

  /** Minutes. */
  updateGamePlayTime(id: number, minPlayTime: number, maxPlayTime: number): Promise<number> {
    return this.#games.set(id, { minPlayTime, maxPlayTime });
  }

  updateGamePlayers(id: number, minPlayers: number, maxPlayers: number): Promise<number> {
    return this.#games.set(id, { minPlayers, maxPlayers });
  }

  updateGameCalculateWinner(id: number, calculateWinner: CalculateWinner): Promise<number> {
    return this.#games.set(id, { calculateWinner: CalculateWinner.indexOf(calculateWinner) });
  }

  updateMyRating(id: number, myRating: number): Promise<number> {
    return this.#games.set(id, { myRating });
  }

  updateCopies(id: number, copies: number): Promise<number> {
    return this.#games.set(id, { copies });
  }

  updateAverages(
    id: number,
    average: number | null,
    averageweight: number | null,
    rankBoardgame: number | null,
  ): Promise<number> {
    return this.#games.set(id, { average, averageweight, rankBoardgame });
  }

  updateUrlImage(id: number, urlThumb: string, urlImage: string): Promise<number> {
    return this.transaction(async tx => {
      await forgetPictures(tx.database, GameRepository.table, [id]);
      return tx.#games.set(id, { urlThumb, urlImage });
    });
  }

  /** The size and colours of the game's present picture. */
  updateGameSizeAndColors(id: number, palette: ImagePaletteInfo | null): Promise<number> {
    return this.#games.set(id, getPictureLook(palette));
  }

  /** The same for every game that shows this picture. */
  updatePictureLook(urlThumb: string, palette: ImagePaletteInfo): Promise<number> {
    return this.#games.setAll(getPictureLook(palette), 'WHERE urlThumb = ?', [urlThumb]);
  }

  updateGameTags(id: number, tags: readonly string[]): Promise<number> {
    return this.#games.set(id, { tags: [...new Set(tags)].join(',') });
  }

  /**
   * Brings a game up to date with the user's BGG collection. `palette` is that of the item's
   * thumbnail. A picture that the user chose stays, unless `forceUpdateImage` says otherwise.
   */
  updateItemRef(
    id: number,
    item: ItemRef,
    palette: ImagePaletteInfo | null,
    { forceUpdateImage = false } = {},
  ): Promise<number> {
    return this.transaction(async tx => {
      const game = await tx.getGameById(id);
      if (!game) return 0;
      await forgetPictures(tx.database, GameRepository.table, [id]);
      return tx.#games.set(id, getItemRefChanges(game, item, palette, forceUpdateImage));
    });
  }

  /** Deletes the old game; everything that named it names the new one. */
  async mergeGames(oldId: number, newId: number): Promise<void> {
    if (oldId === newId) return;
    await this.transaction(async tx => {
      await tx.#keepOneValuePerField(oldId, newId);
      await tx.#mergeCategories(oldId, newId);
      await replaceReferences(tx.database, GameRepository.table, new Map([[oldId, newId]]));
      await tx.#lents.deleteAll(
        `WHERE gameId = ? AND id <> (SELECT id FROM Lent WHERE gameId = ? ORDER BY date DESC, id DESC)`,
        [newId, newId],
      );
      await tx.deleteGameById(oldId);
    });
  }

  /** If both games have a value for a field, that of the new one stays unless it is empty. */
  async #keepOneValuePerField(oldId: number, newId: number): Promise<void> {
    const deleteValues = (id: number, otherId: number, condition = 'true') =>
      this.database.run(
        `DELETE FROM CustomData WHERE entityId = ? AND ${condition}
           AND fieldId IN (SELECT id FROM CustomField WHERE entity = ?)
           AND fieldId IN (SELECT fieldId FROM CustomData WHERE entityId = ?)`,
        [id, CustomFieldEntities.indexOf('GAME'), otherId],
      );
    await deleteValues(newId, oldId, "ifnull(value, '') = ''");
    await deleteValues(oldId, newId);
  }

  /** Lines of the same name on both score sheets become one line. */
  async #mergeCategories(oldId: number, newId: number): Promise<void> {
    const same = await this.database.all(
      `SELECT old.id AS oldId, min(new.id) AS newId
       FROM FinalScoringCategory old JOIN FinalScoringCategory new ON new.name = old.name
       WHERE old.gameId = ? AND new.gameId = ? GROUP BY old.id`,
      [oldId, newId],
      row => [row.oldId as number, row.newId as number] as const,
    );
    await replaceReferences(this.database, 'FinalScoringCategory', new Map(same));
    for (const [id] of same) await this.#categories.delete(id);
  }
}
