import { diffArrays } from 'diff';

/** A text with more changes than that counts as a new one, as comparing it would keep the page waiting. */
const MOST_CHANGES = 500;

/**
 * Notes that were edited on both sides: words that either side took away are gone, and what either side added stands
 * where it was added. BGG's side began with one of the versions in `base`: the one from which it differs least.
 */
export function mergeNotes(base: readonly string[], remote: string, local: string): string {
  if (base.includes(remote)) return local;
  const there = base
    .map(text => compare(text, remote))
    .reduce((best, each) => (each.changes > best.changes ? best : each));
  const here = compare(there.before, local);
  let [merged, theirs, ours, both] = ['', '', '', ''];
  const add = (place: number) => {
    const [one, other] = [there.added.get(place) ?? '', here.added.get(place) ?? ''];
    theirs += one;
    ours += other;
    both += joinAdded(one, other);
  };
  for (const [place, old] of there.words.entries()) {
    add(place);
    const [one, other] = [there.kept.get(place), here.kept.get(place)];
    if (one && other) {
      // Of a word that stays, the blanks and marks around it may have changed.
      merged += joinAdded(theirs, ours, both) + (other === old ? one : other);
      [theirs, ours, both] = ['', '', ''];
    }
    add(place + REPLACED);
  }
  add(there.words.length);
  return (merged + joinAdded(theirs, ours, both)).trim();
}

/** Both may have added the same. */
function joinAdded(theirs: string, ours: string, both = theirs + ours): string {
  const [there, here] = [theirs, ours].map(text => ` ${split(text).map(bare).join(' ')} `);
  if (ours === '' || there?.includes(here ?? '')) return theirs;
  return theirs === '' || here?.includes(there ?? '') ? ours : both;
}

/** Stands behind the place of a word: what somebody adds before or after it does not come between. */
const REPLACED = 0.5;

/**
 * What an edit did to the words of a text: by their places, those that were `kept`, as they are written now, and what was
 * `added` before them, or in place of them.
 */
function compare(before: string, after: string) {
  // The first words may not stay the first, so they get blanks, too.
  const gap = before.trim() === '' ? '\n\n' : ' ';
  const [words, now] = [split(gap + before.trim()), split(gap + after.trim())];
  const found = diffArrays(words.map(bare), now.map(bare), { maxEditLength: MOST_CHANGES }) ?? [
    { removed: true, added: false, count: words.length },
    { removed: false, added: true, count: now.length },
  ];
  const [kept, added] = [new Map<number, string>(), new Map<number, string>()];
  let [place, changes] = [0, 0];
  let replaced: number | null = null;
  for (const { removed: isRemoved, added: isAdded, count } of found) {
    const those = isRemoved ? [] : now.splice(0, count);
    if (isAdded) added.set(replaced ?? place, those.join(''));
    replaced = isRemoved ? place + REPLACED : null;
    if (isAdded || isRemoved) changes += count;
    if (isAdded) continue;
    for (const [index, word] of those.entries()) kept.set(place + index, word);
    place += count;
  }
  return { before, words, kept, added, changes };
}

/** Words with the blanks before them. Chinese and Japanese have no blanks, so there each character is one. */
const split = (text: string): string[] =>
  text.match(/\s*\S[^\s\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]*/gu) ?? [];

/** A word without the marks around it: "Fun" is still there in "Fun, close". */
const bare = (word: string): string =>
  word.replace(/^[^\p{L}\p{N}]+|[^\p{L}\p{M}\p{N}]+$/gu, '') || word.trim();
