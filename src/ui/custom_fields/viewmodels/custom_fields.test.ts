/*
 * Checks the list and the form of custom fields against a test app, from the view model operations
 * down to what the repository then holds. Most steps go through the same calls as the screens:
 * open a page, call its operations, save, and read the fields back. Where a test needs fields
 * together with values entered for plays, it restores a small backup first, whose rows refer to
 * each other by ids counted from 1.
 */
import { beforeEach, expect, test } from 'vitest';
import { openPage, readAll, testApp } from '#/app/test_app';
import type { CustomFieldState } from '#/models/custom_field_state';
import { CustomFieldEntities, CustomFieldTypes } from '#/models/enumerations';
import { testBackup } from '#/services/backup/test_backup';
import { CustomFieldsContainerViewModel } from '#/ui/custom_fields/viewmodels/custom_fields_container_view_model';
import { CustomFieldsNewContainerViewModel } from '#/ui/custom_fields/viewmodels/custom_fields_new_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
// A fresh app for each test, so that ids, positions and form state start over and the fixed
// numbers below hold.
beforeEach(async () => {
  app = await testApp();
});

/**
 * Runs the reads of the view model again before selecting, since a save or delete changes the
 * repository and the test wants the fields as stored now. Fields that are still null count as
 * none.
 */
async function readFields(): Promise<readonly CustomFieldState[]> {
  await readAll(app, CustomFieldsContainerViewModel);
  return CustomFieldsContainerViewModel.select(app.store.getState()).customFields ?? [];
}

/**
 * Opens the form as the screens do, with an entity for a new field or a stored field to edit, and
 * returns its operations.
 */
const form = (about: CustomFieldState | CustomFieldEntities) =>
  CustomFieldsNewContainerViewModel.operations(openPage(app, '/custom-fields-new', about));

const names = async () => (await readFields()).map(({ name }) => name);

test('fields of each type are created for each thing, and stay after the last one', async () => {
  for (const entity of CustomFieldEntities) {
    for (const type of CustomFieldTypes) {
      const page = form(entity);
      // The type is set before the default data, so the same raw text is given to a form of each
      // type.
      page.onFieldType(type);
      page.onDefaultData(' red, , blue,red');
      // The spaces at both ends are there to be trimmed by the save; the names expected below have
      // none.
      page.onName(` ${entity} ${type} `);
      expect(await page.onSave()).toBe(true);
    }
  }
  const fields = await readFields();
  // One field for each pair of entity and type.
  expect(fields).toHaveLength(18);
  for (const { name, entity, fieldType, position, defaultData } of fields) {
    expect(name).toBe(`${entity} ${fieldType}`);
    // Positions count from 1 within each entity: the first type has index 0 and so position 1, for
    // games, plays and players alike.
    expect(position).toBe(CustomFieldTypes.indexOf(fieldType) + 1);
    // The text entered above makes no sense for a tick, so false is stored in its place.
    if (fieldType === 'BOOLEAN') expect(defaultData).toBe('false');
  }
});

test('what is entered with commas are several values, each one once', () => {
  const page = openPage(app, '/custom-fields-new', 'GAME');
  const { onAddValues } = CustomFieldsNewContainerViewModel.operations(page);
  // A comma splits unless it has a digit on both sides. So "1, 2" splits because a space follows
  // the comma, while "2,5 mm" stays whole and becomes "2.5 mm". The second North and the empty end
  // of "East,North," are dropped.
  for (const entered of ['North, South', '2,5 mm', 'East,North,', '1, 2']) onAddValues(entered);
  const { listValues } = CustomFieldsNewContainerViewModel.select(page.store.getState());
  expect(listValues).toEqual(['North', 'South', '2.5 mm', 'East', '1', '2']);
});

test('a value with a comma stays one value', () => {
  const page = openPage(app, '/custom-fields-new', 'GAME');
  const { onListValues } = CustomFieldsNewContainerViewModel.operations(page);
  // Whole values are not split here. As a comma separates the stored choices, the one between
  // digits turns into a point and the other into a semicolon.
  onListValues(['2,5 mm', 'red, blue', '3 mm']);
  const { listValues } = CustomFieldsNewContainerViewModel.select(page.store.getState());
  expect(listValues).toEqual(['2.5 mm', 'red; blue', '3 mm']);
});

test('entries follow a renamed value, and stay when it is removed', async () => {
  // A backup holds the type as an index, so it is looked up by name instead of written as a
  // number.
  const field = { fieldType: CustomFieldTypes.indexOf('LIST_VALUES'), entity: 1, icon: 'info' };
  // One play for each value, all entries of the first field. The last one, old, is not among the
  // choices, so it shows whether an entry outside the list is left alone.
  const noted = ['red', 'blue', 'green', 'grey', 'old'];
  await app.repository.backupService.restoreBackup(
    testBackup({
      customFields: [
        { ...field, name: 'Colour', position: 1, defaultData: 'red,blue,green,grey' },
        { ...field, name: 'Wine', position: 2, defaultData: 'red,white' },
      ],
      customData: [
        ...noted.map((value, index) => ({ fieldId: 1, entityId: index + 1, value })),
        { fieldId: 2, entityId: 1, value: 'red' },
      ],
      games: [{ name: 'Harbour' }],
      plays: noted.map(() => ({ gameId: 1, playDate: '2024-03-07' })),
    }),
  );
  const [colour] = await readFields();
  if (!colour) throw new Error('There is no field');
  const page = form(colour);
  // Red and blue swap their names, and green gets its own back.
  page.onRenameValue('red', 'violet');
  // The name red is free by now, as the stored red goes by violet. What counts is the stored name:
  // red ends as "blue; light" and blue as red, and neither rename may run into the other.
  page.onRenameValue('blue', 'red');
  page.onRenameValue('violet', 'blue, light');
  page.onRenameValue('green', 'old');
  // Green is back at its stored name, so nothing is to be renamed for it. The play noted with old
  // must not turn into green through this step.
  page.onRenameValue('old', 'green');
  // White is missing from the next list, which ends the tracking of the stored grey.
  page.onRenameValue('grey', 'white');
  page.onListValues(['blue; light', 'red', 'green']);
  // A new value takes the name of a removed one, but not its entries.
  page.onListValues(['blue; light', 'red', 'green', 'grey']);
  // This grey is the newly added one, so its rename to silver must leave the entry grey as it is.
  page.onRenameValue('grey', 'silver');
  await page.onSave();

  expect((await readFields())[0]?.defaultData).toBe('blue; light,red,green,silver');
  const values = await app.repository.customFieldsService.getCustomDatas();
  // The fourth entry keeps grey though the choice is gone, and the last one, red in the field
  // Wine, shows that renames stay within the edited field.
  expect(values.map(({ value }) => value)).toEqual([
    ...['blue; light', 'red', 'green', 'grey', 'old'],
    'red',
  ]);
});

test('a new form takes nothing over from the last one', async () => {
  const first = openPage(app, '/custom-fields-new', 'PLAY');
  const page = CustomFieldsNewContainerViewModel.operations(first);
  page.onName('Dummy');
  page.onNumberOfPlayers(2);
  page.onInfoInListForPlayers(true);
  await page.onSave();
  const [dummy] = await readFields();
  if (!dummy) throw new Error('There is no field');

  // Editing the stored field sets the number back to null and must update the same row: the id and
  // position 1 stay, and no second field appears.
  const again = form(dummy);
  again.onNumberOfPlayers(null);
  await again.onSave();
  expect(await readFields()).toMatchObject([{ id: dummy.id, position: 1, numberOfPlayers: null }]);

  // Opened from the first page, whose form was filled in above, so that leftovers would show up
  // here.
  const next = openPage(first, '/custom-fields-new', 'PLAY').store.getState().newCustomField;
  expect(next).toMatchObject({ name: '', numberOfPlayers: null, infoInListForPlayers: false });
});

test('fields are put in order and copied; a deleted one takes its values along', async () => {
  const field = { fieldType: 1, entity: 1, icon: 'info' };
  await app.repository.backupService.restoreBackup(
    testBackup({
      customFields: [
        // The positions of fields that the user never put in order.
        { ...field, name: 'Mood', position: 5 },
        { ...field, name: 'Map', position: 1 },
        { ...field, name: 'Ship', position: 1 },
      ],
      customData: [{ fieldId: 1, entityId: 1, value: 'good' }],
      games: [{ name: 'Harbour' }],
      plays: [{ gameId: 1, playDate: '2024-03-07' }],
    }),
  );
  const page = CustomFieldsContainerViewModel.operations(app);
  // Sorted by position. Map and Ship share position 1 and keep the order in which they were
  // restored.
  expect(await names()).toEqual(['Map', 'Ship', 'Mood']);

  const [map, ship, mood] = (await readFields()) as [
    CustomFieldState,
    CustomFieldState,
    CustomFieldState,
  ];
  // Mood is dropped on Map and takes the place before it, although both others began with the same
  // position.
  await page.moveField(mood, map);
  expect(await names()).toEqual(['Mood', 'Map', 'Ship']);

  await page.duplicateField(ship, 'PLAY');
  await page.duplicateField(ship, 'GAME');
  // The copy for plays goes to the end of the plays. The copy for games is the first of its kind,
  // and as the list is sorted by position across all kinds, it stands right after Mood.
  expect((await readFields()).map(each => [each.name, each.entity])).toEqual([
    ['Mood', 'PLAY'],
    ['Ship (2)', 'GAME'],
    ['Map', 'PLAY'],
    ['Ship', 'PLAY'],
    ['Ship (2)', 'PLAY'],
  ]);

  const { customFieldsService } = app.repository;
  // Still the one value of Mood: copying fields adds no values.
  expect(await customFieldsService.getCustomDatas()).toHaveLength(1);
  await page.deleteField(mood);
  expect(await customFieldsService.getCustomDatas()).toEqual([]);
});
