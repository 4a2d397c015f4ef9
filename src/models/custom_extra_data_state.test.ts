import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';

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

test.each([
  ['39.95', '39,95 €'],
  ['1250.125', '1250,125 €'],
  ['40', '40 €'],
  ['about 40', 'about 40 €'],
])('the price %s is written as in Spanish: %s', (value, text) => {
  const data = { fieldType: 'DOUBLE', value, format: '$value €' } as CustomExtraDataState;
  expect(CustomExtraDataState.getText(testTexts('es'), data)).toBe(text);
});
