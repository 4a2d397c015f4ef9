/*
 * Checks the text that `writeCsv` makes of a single game with id 5 and its custom fields.
 * `cellsOf` writes the file, decodes it and splits the first two lines into cells, so that a test
 * can look a value up under its quoted title. The barcode test calls `writeCsv` directly, as it
 * needs a value of its own.
 */
import { expect, test } from 'vitest';
import { UNDATED } from '#/extensions/date_time';
import type { Language } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import type { StoredGame } from '#/models/game_state';
import { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import type { Stored } from '#/models/repository/record';
import { testGame } from '#/models/test_records';
import { writeCsv } from '#/services/csv_service';

const field = (id: number, name: string) =>
  CustomFieldRepository.fromMap({
    id,
    name,
    fieldType: 0,
    entity: 0,
    position: 0,
    icon: '',
  }) as Stored<CustomFieldRepository>;

async function cellsOf(game: Partial<StoredGame>, language: Language = 'en') {
  // Field and game together find a value: the one of game 6 must not turn up, so the row of game 5
  // ends in an empty cell and 2.5.
  const values = [
    { id: 2, entityId: 5, value: '2.5' },
    { id: 1, entityId: 6, value: 'of another game' },
    { id: 2, entityId: null, value: null },
  ];
  const fields = [field(1, 'Shelf'), field(2, 'Box; "height"')];
  const file = writeCsv(testTexts(language), [testGame(5, game)], fields, values);
  // `text()` would drop the mark at the start.
  const text = new TextDecoder('utf-8', { ignoreBOM: true }).decode(await file.arrayBuffer());
  const separator = language === 'en' ? ',' : ';';
  // This split is blind to quotes. In German the semicolon in the last title gives one piece too
  // many, but the titles before it keep their places. A game's name must not hold the separator.
  const [titles = '', row = ''] = text.split('\r\n').map(line => line.split(separator));
  return { text, titles, row };
}

test('a spreadsheet finds the encoding, the titles and a line for each game', async () => {
  const { text, titles, row } = await cellsOf({ name: 'Ñandú', average: 7.25, own: true });
  expect(text.startsWith('\ufeff"id","name","bggId",')).toBe(true);
  expect(text).toContain(',"countPlays","lastPlay","Shelf","Box; ""height"""\r\n5,');
  expect(row.slice(0, 3)).toEqual(['5', '"Ñandú"', '']);
  expect(row[titles.indexOf('"average"')]).toBe('7.25');
  expect(row[titles.indexOf('"own"')]).toBe('1');
  expect(row.slice(-2)).toEqual(['', '2.5']);
});

test('a game without a dated play has no last one', async () => {
  const { titles, row } = await cellsOf({ lastPlay: UNDATED });
  expect(row[titles.indexOf('"lastPlay"')]).toBe('');
});

test('in a language with decimal commas the columns are parted by semicolons', async () => {
  const { titles, row } = await cellsOf({ average: 7.25 }, 'de');
  expect(row[titles.indexOf('"average"')]).toBe('7,25');
  expect(row.at(-1)).toBe('2,5');
});

// In a number, a zero in front can only stand alone before the fraction, so this value stays a
// quoted text instead of shrinking to 12345678905.
test('a barcode keeps the zeros in front', () => {
  const values = [{ id: 1, entityId: 5, value: '0012345678905' }];
  const file = writeCsv(testTexts('en'), [testGame(5)], [field(1, 'Barcode')], values);
  return expect(file.text()).resolves.toContain(',"0012345678905"\r\n');
});

// Only a sign at the start counts, hence no apostrophe for "7-Wonders".
test.each([
  ['=HYPERLINK("http://a.b")', `"'=HYPERLINK(""http://a.b"")"`],
  ['+1', `"'+1"`],
  ['-1+2', `"'-1+2"`],
  ['@SUM(1)', `"'@SUM(1)"`],
  ['\t=1', `"'\t=1"`],
  ['Say "go"', '"Say ""go"""'],
  ['7-Wonders', '"7-Wonders"'],
])('the name %j stays a text', async (name, cell) => {
  expect((await cellsOf({ name })).row[1]).toBe(cell);
});
