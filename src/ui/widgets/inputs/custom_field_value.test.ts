import { expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { testTexts } from '#/localizations/test_texts';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { CustomFieldTypes } from '#/models/enumerations';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { askForValue, shownText } from '#/ui/widgets/inputs/custom_field_value';
import { EditNumberDialog } from '#/ui/widgets/inputs/edit_number_dialog';

/**
 * Builds a complete field, so that a test names only what matters to it; `values` comes last and
 * wins over the defaults.
 */
const field = (
  fieldType: CustomFieldTypes,
  value: string | null,
  values: Partial<CustomExtraDataState> = {},
): CustomExtraDataState => ({
  fieldId: 1,
  dataId: null,
  name: 'Field',
  fieldType,
  format: null,
  value,
  icon: 'info',
  defaultData: null,
  playerId: null,
  infoInListForPlayers: false,
  ...values,
});

// The columns are the type, the old value, the dialog's answer and the text to store. A list
// answers with a position: with the two choices below, 1 is "dark blue" and 2 is the extra row
// that removes the value. Tick boxes ignore the answer, as they flip without a dialog. NaN and an
// empty text stand for an emptied field, null for no change.
test.each([
  ['INTEGER', '3', -12, '-12'],
  ['INTEGER', '3', 0, '0'],
  ['DOUBLE', null, 7.5, '7.5'],
  ['STRING', 'old', 'new', 'new'],
  ['DATE', null, '2024-03-07', '2024-03-07'],
  ['LIST_VALUES', 'red', 1, 'dark blue'],
  ['BOOLEAN', 'true', null, 'false'],
  ['BOOLEAN', null, null, 'true'],
  // Emptied.
  ['INTEGER', '3', NaN, ''],
  ['DOUBLE', '7.5', NaN, ''],
  ['STRING', 'old', '', ''],
  ['DATE', '2024-03-07', '', ''],
  ['LIST_VALUES', 'red', 2, ''],
  // Going back from the dialog.
  ['INTEGER', '3', null, null],
  ['LIST_VALUES', 'red', null, null],
  ['DATE', '2024-03-07', null, null],
] as const)('%s: from %j, the dialog gives %j', async (type, value, given, stored) => {
  const navigator = { push: async () => given } as unknown as App['navigator'];
  const data = field(type, value, { defaultData: 'red, dark blue' });
  expect(await askForValue({ navigator, texts: testTexts('es') }, data)).toBe(stored);
});

test('the number under a bar code fits into a field for numbers', async () => {
  const push = vi.fn(async () => null);
  const navigator = { push } as unknown as App['navigator'];
  await askForValue({ navigator, texts: testTexts() }, field('INTEGER', '4007396123456'));
  // The number has 13 digits, so it is within the 15 that the dialog must be told to accept.
  const room = { value: 4007396123456, digits: 15 };
  expect(push).toHaveBeenCalledWith(EditNumberDialog, expect.objectContaining(room));
});

test('a list without values says so in place of an empty choice', async () => {
  // The message is answered with true, yet the result has to be null: confirming it chooses
  // nothing.
  const push = vi.fn(async () => true);
  const navigator = { push } as unknown as App['navigator'];
  // Only blanks around a comma, which must count as no choices at all.
  const data = field('LIST_VALUES', null, { defaultData: ' , ' });
  expect(await askForValue({ navigator, texts: testTexts() }, data)).toBe(null);
  expect(push).toHaveBeenCalledWith(
    SimpleAlertDialog,
    expect.objectContaining({ message: expect.stringContaining('no values') }),
  );
});

test('a row says what its value means', () => {
  const shown = (...data: Parameters<typeof field>) => shownText(testTexts(), field(...data));
  expect(shown('INTEGER', '12', { format: '$value coins' })).toBe('12 coins');
  expect(shown('BOOLEAN', 'true', { format: 'Sleeved' })).toBe('Sleeved');
  expect(shown('LIST_VALUES', 'red', { format: 'as $value' })).toBe('as red');
  // The choices in `defaultData` must not show up as if they were the value.
  expect(shown('LIST_VALUES', null, { defaultData: 'red, blue' })).toBe('No information');
});
