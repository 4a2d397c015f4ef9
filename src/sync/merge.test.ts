/*
 * Runs the example tables of the README in this folder as tests of how plays are merged and
 * matched. The page is read once when the tests load, and each row of a table becomes a case.
 * `read` turns the short text of a cell into a play, and `write` turns a merged play back into
 * such text, so the outcome can be compared with the last cell. The tests at the end cover cases
 * of `arePlaysSame` without the page.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { UNDATED } from '#/extensions/date_time';
import type { PlayTexts, PlayVersion } from '#/models/play_texts';
import { assumeBase } from '#/sync/assume_base';
import { type MergedPlay, mergePlay } from '#/sync/merge';
import { arePlaysSame, findSent, type SentPlay } from '#/sync/same_play';
import { leftToShow } from '#/sync/shown_versions';

/** The tables of the page at the door of this folder, by their first headings. */
const tables = new Map(
  readFileSync('src/sync/README.md', 'utf8')
    .split('\n\n')
    .filter(part => part.startsWith('| '))
    .map(part => {
      const rows = part.trimEnd().split('\n');
      // The outer bars are cut off first, or each row would begin and end with an empty cell: "| a
      // | b |" gives "a" and "b".
      const cells = rows.map(row =>
        row
          .slice(1, -1)
          .split('|')
          .map(cell => cell.trim()),
      );
      // The second row, which only separates the headings from the examples, is skipped.
      const [[heading = ''] = [], , ...examples] = cells;
      return [heading, examples as [string, ...string[]][]];
    }),
);
/**
 * The heading must be written exactly as on the page; any other gives an empty list and so no
 * cases.
 */
const examplesOf = (heading: string) => tables.get(heading) ?? [];

/**
 * What a play says where its text is silent, so two texts differ only in what they name.
 */
const nothing: PlayTexts['facts'] = {
  objectid: '1',
  playdate: '2026-03-01',
  length: '',
  location: '',
  quantity: '1',
  incomplete: '0',
  comments: '',
  nowinstats: '0',
};
const factNames = { length: 'length', place: 'location', comment: 'comments' } as const;
const firstWords = Object.keys(factNames).join('|');
const people = ['Ana', 'Bo', 'Cleo', 'Max', 'Jo', 'Johanna'];

/** "Ana 12 won, Bo blue, length 60, comment Close" */
function read(text: string): PlayVersion {
  const facts: Record<string, string> = { ...nothing };
  const players: PlayVersion['players'][number][] = [];
  // A comma parts only before a capital or one of the fact words, so "comment Close, but fun"
  // stays whole. The filter lets an empty cell be a play without players.
  for (const part of text.split(new RegExp(`, (?=[A-Z]|(?:${firstWords})\\b)`)).filter(Boolean)) {
    // A former name is matched but not kept: "Ana (was Anna) 12" gives "Ana" and "12".
    const [, name = '', value = ''] = /^(\S+)(?: \(was \S+\))? ?(.*)$/.exec(part) ?? [];
    if (name in factNames) facts[factNames[name as keyof typeof factNames]] = value;
    else {
      // Ids count from 1 in the order of `people`, and a name not in that list gets 0. A second Bo
      // is still person 2 but has row 12, so rows stay distinct.
      const id = people.indexOf(name) + 1;
      const namesakes = players.filter(player => player.name === name).length;
      // "blue 12 won" gives the colour blue, the score 12 and a win.
      const [, color = '', score = ''] = /^(blue|green)? ?(.*?) ?(?:won)?$/.exec(value) ?? [];
      const win = String(Number(value.endsWith('won')));
      players.push({
        row: id + 10 * namesakes,
        person: id,
        name,
        username: '',
        color,
        position: '',
        score,
        win,
      });
    }
  }
  return { facts: facts as PlayTexts['facts'], place: null, players };
}

function write({ facts, players }: MergedPlay): string {
  const results = players.map(({ texts: { name, color, score, win }, local }) => {
    const former = local && local.name !== name ? `(was ${local.name})` : '';
    return [name, former, color, score, win === '1' && 'won'].filter(Boolean).join(' ');
  });
  // Empty facts are not written, and line breaks become " / " because a cell of the table has only
  // one line.
  const said = Object.entries(factNames).flatMap(([word, name]) =>
    facts[name] ? `${word} ${facts[name].replace(/\n+/g, ' / ')}` : [],
  );
  return [...results, ...said].join(', ');
}

test.each([...examplesOf('what has happened'), ...examplesOf('who is who')])(
  '%s',
  (_, base = '', local = '', remote = '', merged = '') => {
    const former = /(\S+) \(was (\S+)\)/.exec(local) ?? [];
    const [there, here] = [read(remote), read(local)];
    // Versions stand from the oldest to the newest between arrows, and a question mark at the end
    // counts the last as unanswered. An empty cell takes the local play as the base.
    const versions = base ? base.replace('?', '').split(' → ').map(read) : [here];
    const history = { base: versions, unanswered: Number(base.endsWith('?')) };
    // Whoever the local text calls renamed is known by both names, the present one first.
    const namesOf = (person: number) => {
      const name = people[person - 1] ?? '';
      const names = name === former[1] ? [name, former[2] ?? ''] : [name];
      return names.map(each => ({ name: each, username: '' }));
    };
    // A lone question mark means that no base is known: the merge runs once with each side
    // assumed, and two different outcomes are joined by "or".
    const histories =
      base === '?'
        ? (['remote', 'local'] as const).map(side => ({
            base: [assumeBase(there, here, side)],
            unanswered: 0,
          }))
        : [history];
    const results = histories.map(each => {
      const known = { ...each, base: leftToShow(each, there) };
      return write(mergePlay(there, here, known, namesOf));
    });
    expect([...new Set(results)].join(' or ')).toBe(merged);
  },
);

test.each(examplesOf('which play is which'))('%s', (_, sent = '', listed = '', found = '') => {
  const versions = sent.split('; ').flatMap((play): SentPlay[] => {
    const [name = '', texts = ''] = play.split(': ');
    // "3 (copied): Ana 12 → Ana 13" gives two versions with id 3, both copied, of age 1 and 0; the
    // newest has age 0.
    const [id, isCopied] = [Number.parseInt(name, 10), name.endsWith('(copied)')];
    const base = texts.split(' → ').map(read);
    return base.map((texts, index) => ({ id, texts, age: base.length - 1 - index, isCopied }));
  });
  // The place in the list serves as the id, and a play that finds no partner is written as a dash.
  const plays = listed
    .split('; ')
    .map((text, id) => ({ id, gameId: 1, date: '2026-03-01', texts: read(text) }));
  const pairs = findSent(plays, versions);
  expect(plays.map(play => pairs.get(play)?.id ?? '–').join('; ')).toBe(found);
});

test('a play is the same where only capitals put its players in another order', () => {
  // By character codes "AUTOMA" sorts before "Alex" but "Automa" after it, so a plain sort would
  // pair the wrong players.
  expect(arePlaysSame(read('Alex 45 won, AUTOMA 42'), read('Alex 45 won, Automa 42'))).toBe(true);
});

test('a play without a day is the same, whatever stands in place of one', () => {
  const on = (playdate: string) => ({ facts: { ...nothing, playdate }, players: [] });
  expect(arePlaysSame(on('0000-00-00'), on(UNDATED))).toBe(true);
  // A missing day does not match a real one.
  expect(arePlaysSame(on('0000-00-00'), on('2026-03-01'))).toBe(false);
});
