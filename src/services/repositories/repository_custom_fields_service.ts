import { CustomFieldEntities, CustomFieldTypes } from '#/models/enumerations';
import type { PlayState } from '#/models/play_state';
import { CustomDataRepository } from '#/models/repository/custom_data_repository';
import { CustomExtraDataRepository } from '#/models/repository/custom_extra_data_repository';
import { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import { ValueTotalsRepository } from '#/models/repository/game_totals_repository';
import {
  integer,
  optional,
  queryRecord,
  type RowOf,
  type Stored,
  text,
} from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { countPlays, countWins } from '#/services/repositories/count_plays';
import { DatabaseService } from '#/services/repositories/database_service';

/** A field of games with one game's value; both are null for a field without values. */
const gameValue = queryRecord({
  id: integer,
  name: text,
  entityId: optional(integer),
  value: optional(text),
});

const IN_ORDER = 'ORDER BY position, id';

/** The fields that the user added to games, plays and players, and their values. */
export class RepositoryCustomFieldsService extends DatabaseService {
  readonly #fields = new Table(this, CustomFieldRepository);
  readonly #datas = new Table(this, CustomDataRepository);

  /** In the user's order, as everywhere. */
  getCustomFields(): Promise<Stored<CustomFieldRepository>[]> {
    return this.#fields.all(IN_ORDER);
  }

  getCustomFieldsByEntity(entity: CustomFieldEntities): Promise<Stored<CustomFieldRepository>[]> {
    return this.#fields.all(`WHERE entity = ? ${IN_ORDER}`, [CustomFieldEntities.indexOf(entity)]);
  }

  addCustomField(field: CustomFieldRepository): Promise<number> {
    return this.#fields.insert(field);
  }

  updateCustomField(field: CustomFieldRepository): Promise<number> {
    return this.#fields.update(field);
  }

  /** The fields get their places from the order of these ids. */
  orderCustomFields(ids: readonly number[]): Promise<void> {
    return this.#fields.setEach(ids.map((id, index) => [id, { position: index + 1 }]));
  }

  deleteCustomField(id: number): Promise<number> {
    return this.#fields.delete(id);
  }

  getCustomDatas(): Promise<Stored<CustomDataRepository>[]> {
    return this.#datas.all();
  }

  addCustomData(data: CustomDataRepository): Promise<number> {
    return this.#datas.insert(data);
  }

  updateCustomDataValue(id: number, value: string | null): Promise<number> {
    return this.#datas.set(id, { value });
  }

  /** A field has one value for each entity: the `stored` one, if there is any, gives way to the new. */
  saveCustomData(
    stored: Pick<CustomExtraDataRepository, 'dataId'> | undefined,
    data: Omit<CustomDataRepository, 'id'>,
  ): Promise<number> {
    return stored?.dataId
      ? this.updateCustomDataValue(stored.dataId, data.value)
      : this.addCustomData({ id: null, ...data });
  }

  /** Every field of games with every value of it. */
  getCustomExtraDataAllGames(): Promise<RowOf<typeof gameValue>[]> {
    return this.database.all(
      `SELECT field.id, field.name, data.entityId, data.value
       FROM CustomField field LEFT JOIN CustomData data ON data.fieldId = field.id
       WHERE field.entity = ?
       ORDER BY field.id, data.id`,
      [CustomFieldEntities.indexOf('GAME')],
      gameValue.fromMap,
    );
  }

  /** Every field of games, with this game's value where it has one. */
  async getCustomExtraDataByGames(gameId: number): Promise<CustomExtraDataRepository[]> {
    const fields = await this.getCustomFieldsByEntity('GAME');
    const values = await this.#getValues('GAME', gameId);
    return templates(fields).map(field => valuesOf(field, values)[0] ?? field);
  }

  /** The fields that suit the play, with its value where it has one. */
  async getCustomExtraDataByPlays(
    gameId: number,
    { id, players }: PlayState,
  ): Promise<CustomExtraDataRepository[]> {
    const fields = (await this.getCustomFieldsByEntity('PLAY')).filter(
      field =>
        isForGame(field, gameId) &&
        (field.numberOfPlayers === null || field.numberOfPlayers === players.length),
    );
    const values = await this.#getValues('PLAY', id);
    return templates(fields).map(field => valuesOf(field, values)[0] ?? field);
  }

  /** For each field the values of the play's players, then the bare field for those without one. */
  async getCustomExtraDataByPlayers(
    gameId: number,
    playId: number,
  ): Promise<CustomExtraDataRepository[]> {
    const fields = await this.getCustomFieldsByEntity('PLAYER');
    const values = await this.#getValues('PLAYER', playId);
    return templates(fields.filter(field => isForGame(field, gameId))).flatMap(field => [
      ...valuesOf(field, values),
      field,
    ]);
  }

  /** How often the players of a game had which value of a list. */
  async getValueTotals(gameId: number): Promise<ValueTotalsRepository[]> {
    const fields = (await this.getCustomFieldsByEntity('PLAYER')).filter(field =>
      isForGame(field, gameId),
    );
    return this.database.all(
      `SELECT fieldId, result.playerId, value, ${countPlays} AS count, ${countWins} AS countWon
       FROM CustomData
       JOIN CustomField ON CustomField.id = fieldId
       JOIN PlayersPlays AS result ON result.id = CustomData.playerId
       JOIN Plays ON Plays.id = result.playId
       WHERE gameId = ? AND fieldType = ? AND value <> ''
         AND fieldId IN (SELECT value FROM json_each(?))
       GROUP BY fieldId, result.playerId, value
       ORDER BY position, fieldId, count DESC`,
      [gameId, CustomFieldTypes.indexOf('LIST_VALUES'), fields.map(({ id }) => id)],
      ValueTotalsRepository.fromMap,
    );
  }

  #getValues(entity: CustomFieldEntities, entityId: number): Promise<CustomExtraDataRepository[]> {
    return this.database.all(
      `SELECT field.id AS fieldId, data.id AS dataId, field.name, field.fieldType, field.format,
         data.value, field.icon, field.defaultData, data.playerId, field.infoInListForPlayers
       FROM CustomField field JOIN CustomData data ON data.fieldId = field.id
       WHERE field.entity = ? AND data.entityId = ?
       ORDER BY data.id`,
      [CustomFieldEntities.indexOf(entity), entityId],
      CustomExtraDataRepository.fromMap,
    );
  }
}

const templates = (fields: readonly CustomFieldRepository[]): CustomExtraDataRepository[] =>
  fields.flatMap(field => CustomFieldRepository.toCustomExtraDataRepository(field) ?? []);

const valuesOf = (
  { fieldId }: CustomExtraDataRepository,
  values: readonly CustomExtraDataRepository[],
): CustomExtraDataRepository[] => values.filter(value => value.fieldId === fieldId);

function isForGame({ selectedGames }: CustomFieldRepository, gameId: number): boolean {
  const games = selectedGames?.trim();
  return !games || games.split(',').some(id => Number(id) === gameId);
}
