/*
 * Checks which text a stored value of a custom field ends up as: with and without a format, with a
 * default in its place, and as numbers and days in different languages. The first two groups hand
 * partial data straight to `getText`; the days go through `fromRepository` first, since that is
 * where a stored day is read.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import { CustomFieldTypes } from '#/models/enumerations';

// A null and an empty value both give way to the default, which skips the format: "5", not "5 km".
// The "$&" row needs the replacement to be a function, as a replacement string would expand "$&"
// to the matched "$value".
test.each([
  { value: '12', format: null, defaultData: '5', text: '12' },
  { value: '12', format: '', defaultData: null, text: '12' },
  { value: '$&', format: '$value of $value km', defaultData: null, text: '$& of $& km' },
  { value: null, format: '$value km', defaultData: '5', text: '5' },
  { value: '', format: '$value km', defaultData: '', text: 'No information' },
])('$value in "$format" reads "$text"', ({ text, ...values }) => {
  const data = values as CustomExtraDataState;
  expect(CustomExtraDataState.getText(testTexts(), data)).toBe(text);
});

// The number keeps its three decimals and gets no thousands separator. "about 40" is no finite
// number, so it stays as typed, yet the format still adds the "€".
test.each([
  ['39.95', '39,95 €'],
  ['1250.125', '1250,125 €'],
  ['40', '40 €'],
  ['about 40', 'about 40 €'],
])('the price %s is written as in Spanish: %s', (value, text) => {
  const data = { fieldType: 'DOUBLE', value, format: '$value €' } as CustomExtraDataState;
  expect(CustomExtraDataState.getText(testTexts('es'), data)).toBe(text);
});

// In "25/12/2024" and "12/25/2024" the 25 cannot be a month, which settles the order; "30/02/2024"
// is no real day and stays untouched.
test.each([
  ['2024-12-05', '05/12/2024', '12/05/2024'],
  // As earlier versions stored them.
  ['25/12/2024', '25/12/2024', '12/25/2024'],
  ['12/25/2024', '25/12/2024', '12/25/2024'],
  ['05.12.2024', '05/12/2024', '12/05/2024'],
  ['05/05/2024', '05/05/2024', '05/05/2024'],
  // Nobody knows whether this one is in May or in December.
  ['05/12/2024', '05/12/2024', '05/12/2024'],
  ['30/02/2024', '30/02/2024', '30/02/2024'],
  ['in May', 'in May', 'in May'],
])('the stored day %s is %s in Spanish and %s in English', (value, spanish, english) => {
  // Rows hold the index of the type, here 4, and `fromRepository` turns it back into "DATE".
  const fieldType = CustomFieldTypes.indexOf('DATE');
  const data = CustomExtraDataState.fromRepository({
    ...{ fieldId: 1, dataId: 1, name: 'Bought', icon: 'date', playerId: null },
    ...{ fieldType, value, format: null, defaultData: null, infoInListForPlayers: 0 },
  });
  expect(CustomExtraDataState.getText(testTexts('es'), data)).toBe(spanish);
  expect(CustomExtraDataState.getText(testTexts('en'), data)).toBe(english);
});
