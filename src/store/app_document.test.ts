import { expect, test } from 'vitest';
import { fromJson, toJson } from '#/store/app_document';
import { AppState } from '#/store/app_state';

test('x', () => {
  const text = toJson(AppState.init());
  console.log(text);
  expect(toJson(fromJson(text).state)).toBe(text);
});
