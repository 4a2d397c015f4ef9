import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

/** The folders of one line may use each other and those of the lines below. */
const house = [
  ['app', 'ui'],
  ['lists'],
  ['modules', 'sync'],
  ['bggapi'],
  ['services'],
  ['store'],
  ['models', 'statistics', 'extensions', 'res', 'localizations', 'navigation'],
  ['platform', 'async'],
];

/** Tests may use whatever helps them. */
const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .map(file => file.replaceAll('\\', '/'))
  .filter(file => /\/.*\.tsx?$/.test(file) && !/\.test\.|test_/.test(file));

const levelOf = (path: string) => house.findIndex(line => line.includes(path.split('/')[0] ?? ''));

/** The files of our own code that a file imports, at once or later. */
const importsOf = (file: string) =>
  Array.from(
    readFileSync(`src/${file}`, 'utf8').matchAll(/(?:from |import\()'#\/([^']+)'/g),
    ([, path = '']) => path,
  );

const importsThat = (isWrong: (file: string, path: string) => boolean) =>
  files.flatMap(file =>
    importsOf(file)
      .filter(path => isWrong(file, path))
      .map(path => `${file}: ${path}`),
  );

test('imports point down the house', () => {
  expect(importsThat((file, path) => levelOf(path) < levelOf(file))).toEqual([]);
});

/** The folder of `ui/` in which a file stands. */
const familyOf = (path: string) => /^ui\/([^/]+)\//.exec(path)?.[1];

/** They say what there is, and lead into every family. */
const isTable = (path: string) =>
  /^app\/routes(\.ts)?$|^ui\/\w+\/(sections|spaces)(\.tsx?)?$/.test(path);

test('widgets know no family of screens', () => {
  const leavesWidgets = (file: string, path: string) =>
    familyOf(file) === 'widgets' && path.startsWith('ui/') && familyOf(path) !== 'widgets';
  expect(importsThat(leavesWidgets)).toEqual([]);
});

test('a family of screens is entered through the files that open its pages', () => {
  const comesFromOutside = (file: string, path: string) =>
    path.startsWith('ui/') && !['widgets', familyOf(file)].includes(familyOf(path));
  const isEntrance = (path: string) => /\/open_\w+$/.test(path);
  expect(
    importsThat(
      (file, path) =>
        comesFromOutside(file, path) && !isEntrance(path) && !isTable(path) && !isTable(file),
    ),
  ).toEqual([]);
});

test('every folder has its place in the house', () => {
  expect(files.filter(file => levelOf(file) < 0)).toEqual([]);
});
