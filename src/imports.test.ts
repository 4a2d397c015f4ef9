import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

/** The folders of one line may use each other and those of the lines below. */
const house = [
  ['app', 'ui'],
  ['commons', 'lists', 'modules'],
  ['bggapi'],
  ['services'],
  ['store'],
  ['models', 'extensions', 'res', 'localizations', 'navigation'],
  ['platform'],
];

/** Tests may use whatever helps them. */
const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .map(file => file.replaceAll('\\', '/'))
  .filter(file => /\/.*\.tsx?$/.test(file) && !/\.test\.|test_/.test(file));

const levelOf = (path: string) => house.findIndex(line => line.includes(path.split('/')[0] ?? ''));

test('imports point down the house', () => {
  const upward = files.flatMap(file => {
    const code = readFileSync(`src/${file}`, 'utf8');
    const imported = Array.from(
      code.matchAll(/(?:from |import\()'#\/([^']+)'/g),
      ([, path = '']) => path,
    );
    return imported.filter(path => levelOf(path) < levelOf(file)).map(path => `${file}: ${path}`);
  });
  expect(upward).toEqual([]);
});

test('every folder has its place in the house', () => {
  expect(files.filter(file => levelOf(file) < 0)).toEqual([]);
});
