import { expect, test } from 'vitest';
import { mergeNotes } from '#/sync/merge_notes';

type Case = readonly [
  name: string,
  base: readonly string[],
  remote: string,
  local: string,
  merged: string,
];
const cases: readonly Case[] = [
  [
    'a new sentence in place of one that the other side took away',
    ['Fun. It was not long.'],
    'Fun.',
    'Fun. Bo did not win.',
    'Fun. Bo did not win.',
  ],
  [
    'the same without blanks between sentences',
    ['楽しかった。長くなかった。'],
    '楽しかった。',
    '楽しかった。ボーは勝たなかった。',
    '楽しかった。ボーは勝たなかった。',
  ],
  [
    'a new sentence in place of all that the other side took away',
    ['Lent to Ida since May.'],
    '',
    'Lent to Bo since June.',
    'Lent to Bo since June.',
  ],
  [
    'two sentences without a full stop',
    ['Fun.'],
    'Fun. Bo won',
    'Fun. Ana took a photo',
    'Fun. Bo won\nAna took a photo',
  ],
  [
    'two lists of results',
    ['Fun.'],
    'Fun.\n\nGame 2:\n- Ana\n- Bo',
    'Fun.\n\nGame 3:\n- Bo\n- Ana',
    'Fun.\n\nGame 2:\n- Ana\n- Bo\n\nGame 3:\n- Bo\n- Ana',
  ],
  [
    'two numbered rounds',
    ['Fun.'],
    'Fun.\n2. Partie: Ana',
    'Fun.\n3. Partie: Ana',
    'Fun.\n2. Partie: Ana\n3. Partie: Ana',
  ],
  [
    'a sentence within another one',
    ['Fun.'],
    'Fun. Ana won. Rain.',
    'Fun. I doubt that Ana won.',
    'Fun. Ana won. Rain. I doubt that Ana won.',
  ],
  [
    'two tables',
    ['Fun.'],
    'Fun.\n\n| N | P |\n|---|---|\n| Ana | 12 |',
    'Fun.\n\n| R | W |\n|---|---|\n| 1 | Bo |',
    'Fun.\n\n| N | P |\n|---|---|\n| Ana | 12 |\n\n| R | W |\n|---|---|\n| 1 | Bo |',
  ],
  [
    'two with the same end',
    ['Fun.'],
    'Fun. Cleo won the 2. round.',
    'Fun. Bo won the 2. round.',
    'Fun. Cleo won the 2. round. Bo won the 2. round.',
  ],
  [
    'two with the same opponent',
    ['Fun.'],
    'Fun. Bo won vs. Ana.',
    'Fun. Max won vs. Ana.',
    'Fun. Bo won vs. Ana. Max won vs. Ana.',
  ],
  [
    'a line separator',
    ['One\u2028Two'],
    'One\u2028Two\nRain',
    'One\u2028Two\nSnow',
    'One\nTwo\nRain\nSnow',
  ],
  [
    'a number that somebody puts in front of a list',
    ['2. Runde: Ana'],
    '1. Runde: Ana\n2. Runde: Ana',
    '2. Runde: Bo',
    '1. Runde: Ana\n2. Runde: Bo',
  ],
  [
    'small letters only',
    ['fun. tim cheated.'],
    'fun. tim cheated. rain.',
    'fun. pizza.',
    'fun. pizza. rain.',
  ],
  ['two emojis', ['Ana won'], 'Ana won 🎉', 'Ana won 😭', 'Ana won 🎉\nAna won 😭'],
  ['two ranks', ['#1 Ana'], '#1 Ana\n#2 Max', '#1 Ana\n#2 Cleo', '#1 Ana\n#2 Max\n#2 Cleo'],
  ['the same results, and one more', [''], '12:9\n9:12', '12:9\n9:12\n12:9', '12:9\n9:12\n12:9'],
  [
    'two lines in front of a list',
    ['- Cleo (5)'],
    '- Ana (12)\n- Cleo (5)',
    '- Bo (9)\n- Cleo (5)',
    '- Ana (12)\n- Bo (9)\n- Cleo (5)',
  ],
  [
    'two that begin with the latest day',
    ['Fun.'],
    '5. Mai: Ana.\nFun.',
    '6. Mai: Bo.\nFun.',
    '5. Mai: Ana.\n6. Mai: Bo.\nFun.',
  ],
  [
    'two ends without a full stop, and without blanks',
    ['楽しかった。'],
    '楽しかった。雨だった',
    '楽しかった。ボーの勝ち',
    '楽しかった。雨だった\nボーの勝ち',
  ],
  [
    'a corrected score, where the latest version has one more',
    ['12:9', '12:9\n5:7'],
    '12:9\n5:8',
    '12:9\n5:7\n3:4',
    '12:9\n5:8\n3:4',
  ],
  [
    'a score that was turned round here',
    ['Ana 12:9 Bo', 'Ana 9:12 Bo'],
    'Ana 12:9 Bo\nRain',
    'Ana 9:12 Bo\nPizza',
    'Ana 9:12 Bo\nPizza\nRain',
  ],
  [
    'a corrected winner in a language without blanks between words',
    ['楽しかった。', '楽しかった。\nAnaの勝ち'],
    '楽しかった。\nBoの勝ち',
    '楽しかった。\nAnaの勝ち\n雨だった',
    '楽しかった。\nBoの勝ち\n雨だった',
  ],
  [
    'an older version, where the later one only repeats its words',
    ['Ana\nBo', 'Ana\nBo\nAna'],
    'Ana\nBo\nRain',
    'Ana\nBo\nAna\nPizza',
    'Ana\nBo\nRain\nAna\nPizza',
  ],
  [
    'line breaks only',
    ['Ana won. Bo lost.'],
    'Ana won. Bo lost. Rain.',
    'Ana won.\n\nBo lost.',
    'Ana won.\n\nBo lost. Rain.',
  ],
];
test.each(cases)('%s', (_, base, remote, local, merged) => {
  expect(mergeNotes(base, remote, local)).toBe(merged);
});

test('a list that may never have arrived stays, though the other side has some of its lines', () => {
  const sent = ['Fun.', 'Fun.\n\nGame 2:\n- Ana\n- Bo'];
  const merged = mergeNotes(sent, 'Fun.\n\nGame 3:\n- Bo\n- Ana', `${sent[1]}\n- Max`, 1);
  expect(merged).toBe('Fun.\n\nGame 3:\n- Bo\n- Ana\n\nGame 2:\n- Ana\n- Bo\n- Max');
});

test('what was taken out after a lost answer stays away', () => {
  const sent = ['Fun.', 'Fun. Tim cheated.'];
  expect(mergeNotes(sent, 'Fun. Tim cheated. Rain.', 'Fun.', 1)).toBe('Fun. Rain.');
});
