/*
 * Checks which custom fields are shown for a game, a play and its players, and which stored value
 * goes with each. Every test starts with an empty in-memory database, so field ids count up from 1
 * in the order of the `addField` calls. All fields have position 0, which leaves the id to decide
 * their order.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { CustomFieldEntities } from '#/models/enumerations';
import type { CustomExtraDataRepository } from '#/models/repository/custom_extra_data_repository';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import { testPlay, testResult } from '#/models/test_records';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryCustomFieldsService } from '#/services/repositories/repository_custom_fields_service';

let fields: RepositoryCustomFieldsService;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  fields = new RepositoryCustomFieldsService();
});

/**
 * Unless `values` says otherwise, the field suits every game and any number of players.
 */
const addField = (
  entity: CustomFieldEntities,
  name: string,
  values: Partial<CustomFieldRepository> = {},
): Promise<number> =>
  fields.addCustomField({
    id: null,
    name,
    fieldType: 1,
    entity: CustomFieldEntities.indexOf(entity),
    defaultData: null,
    format: null,
    selectedGames: null,
    position: 0,
    icon: 'star',
    infoInListForPlayers: 1,
    numberOfPlayers: null,
    ...values,
  });

const addValue = (fieldId: number, entityId: number, value: string, playerId: number | null) =>
  fields.addCustomData({ id: null, fieldId, entityId, value, playerId });

const summary = (datas: readonly CustomExtraDataRepository[]) =>
  datas.map(({ name, value, playerId }) => [name, value, playerId]);

test('a game shows each of its fields once, with its own value where it has one', async () => {
  const sleeves = await addField('GAME', 'Sleeves');
  const shelf = await addField('GAME', 'Shelf');
  const mood = await addField('PLAY', 'Mood');
  await addValue(shelf, 8, 'of another game', null);
  const id = await addValue(shelf, 7, 'top', null);
  await addValue(shelf, 7, 'stored twice', null);
  await addValue(mood, 7, 'of a play with the same id', null);

  const shown = await fields.getCustomExtraDataByGames(7);
  // Of the two values for game 7 the one with the lower id is shown. Mood is missing because it is
  // a field of plays, although its value has entity id 7 too.
  expect(summary(shown)).toEqual([
    ['Sleeves', null, null],
    ['Shelf', 'top', null],
  ]);
  expect(shown.map(({ fieldId, dataId }) => [fieldId, dataId])).toEqual([
    [sleeves, null],
    [shelf, id],
  ]);

  await fields.updateCustomDataValue(id, null);
  // Here every stored row appears, even the second one for game 7. Sleeves has no row at all,
  // hence its null `entityId`; the emptied value keeps its 7.
  expect(await fields.getCustomExtraDataAllGames()).toEqual([
    { id: sleeves, name: 'Sleeves', entityId: null, value: null },
    { id: shelf, name: 'Shelf', entityId: 8, value: 'of another game' },
    { id: shelf, name: 'Shelf', entityId: 7, value: null },
    { id: shelf, name: 'Shelf', entityId: 7, value: 'stored twice' },
  ]);
});

test('a play shows the fields that suit its game and its number of players', async () => {
  // Blank `selectedGames` means every game. '12, 15' matches 15 despite the space, '1,2' doesn't,
  // and Dummy wants two players where the play has three.
  await addField('PLAY', 'Mood', { selectedGames: ' ' });
  await addField('PLAY', 'Map', { selectedGames: '12, 15' });
  await addField('PLAY', 'Ship', { selectedGames: '1,2' });
  await addField('PLAY', 'Dummy', { numberOfPlayers: 2 });
  const play = testPlay(4, { players: [testResult(1), testResult(2), testResult(3)] });
  await addValue(2, 4, 'Spain', null);
  expect(summary(await fields.getCustomExtraDataByPlays(15, play))).toEqual([
    ['Mood', null, null],
    ['Map', 'Spain', null],
  ]);
});

test('for players, the bare field follows the values that they have', async () => {
  const role = await addField('PLAYER', 'Role', { selectedGames: '12' });
  // Ids are compared as whole numbers, so '1' doesn't match game 12.
  await addField('PLAYER', 'Ship', { selectedGames: '1' });
  await addValue(role, 4, 'cook', 41);
  await addValue(role, 5, 'pilot', 51);
  await addValue(role, 4, 'nurse', 42);
  // 'pilot' belongs to play 5 and stays out. The bare field comes last even though two players
  // have values.
  expect(summary(await fields.getCustomExtraDataByPlayers(12, 4))).toEqual([
    ['Role', 'cook', 41],
    ['Role', 'nurse', 42],
    ['Role', null, null],
  ]);
});
