import { diffArrays } from 'diff';
import { inOneLine } from '#/sync/texts';

/** A text with more changes than that counts as a new one, as comparing it would keep the page waiting. */
const MOST_CHANGES = 500;

/**
 * Notes that were edited on both sides: sentences that either side took away are gone, and what either side added stands
 * where it was added. A sentence that was changed is a new one in place of the old one, so it stays whole. BGG may never
 * have got the last `unanswered` versions in `base`.
 */
export function mergeNotes(
  base: readonly string[],
  remote: string,
  local: string,
  unanswered = 0,
): string {
  if (base.includes(remote)) return local;
  const before = findStart(base, remote, unanswered);
  const [there, here] = [compare(before, remote), compare(before, local)];
  const merged: string[] = [];
  let added: Added[] = [];
  const add = (place: number) => {
    const news = [there, here].map(side =>
      (side.added.get(place) ?? []).map(text => ({
        text,
        words: inOneLine(text),
        isTheirs: side === there,
      })),
    );
    // What continues a list comes before a new paragraph.
    added.push(
      ...news.toSorted(([one], [other]) => breaksBefore(one) - breaksBefore(other)).flat(),
    );
  };
  for (const [place, old] of there.sentences.entries()) {
    add(place);
    const [one, other] = [there.kept.get(place), here.kept.get(place)];
    if (one && other) {
      merged.push(...withoutAgain(added), mergeMarks(old, one, other));
      added = [];
    }
    add(place + REPLACED);
  }
  add(there.sentences.length);
  return [...merged, ...withoutAgain(added)].reduce(goOn, '').trim();
}

/**
 * The version with which BGG's side began: the one from which it differs least. One without an answer counts only if BGG
 * shows all that is new in it. What is missing may never have arrived, so nobody has taken it away.
 */
function findStart(base: readonly string[], remote: string, unanswered: number): string {
  const sentencesOf = (text = '') => split(text).map(bare);
  const answered = base.length - unanswered;
  const known = new Set([...sentencesOf(base[answered - 1]), ...sentencesOf(remote)]);
  const [start] = base
    .filter((text, index) => index < answered || sentencesOf(text).every(each => known.has(each)))
    .toReversed()
    .map(text => ({ text, changes: countChanges(text, remote) }))
    .toSorted((one, other) => one.changes - other.changes);
  return start?.text ?? '';
}

/** A number or a word. In languages without blanks between words each letter counts, and so does each emoji. */
const WORD =
  /\p{N}+|(?:(?![\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Thai}])[\p{L}\p{M}])+|[^\s\p{P}]/gu;

/** How many words were added or removed. Their order counts, too: "12:9" is not "9:12". */
function countChanges(one: string, other: string): number {
  const [words, others] = [one.match(WORD) ?? [], other.match(WORD) ?? []];
  const found = diffArrays(words, others, { maxEditLength: MOST_CHANGES }) ?? [];
  const same = found.filter(({ added, removed }) => !added && !removed);
  return words.length + others.length - 2 * same.reduce((sum, { count }) => sum + count, 0);
}

/** Of a sentence that stays, the blanks before it and the marks around it may have changed. */
function mergeMarks(old: string, theirs: string, ours: string): string {
  const merge = (part: (sentence: string) => string) =>
    part(ours) === part(old) ? part(theirs) : part(ours);
  return merge(blanksBefore) + merge(sentence => sentence.trimStart());
}

type Added = Readonly<{ text: string; words: string; isTheirs: boolean }>;

/** Both may have added the same, or begun with it. */
function withoutAgain(added: readonly Added[]): readonly string[] {
  const theirs = added.filter(({ isTheirs }) => isTheirs);
  const ours = added.filter(({ isTheirs }) => !isTheirs);
  const areIn = (those: readonly Added[], others: readonly Added[]) => {
    const left = others.map(({ words }) => words);
    return those.every(({ words }) => {
      const place = left.indexOf(words);
      if (place >= 0) left.splice(place, 1);
      return place >= 0;
    });
  };
  const start = ours.findIndex(({ words }, index) => words !== theirs[index]?.words);
  const again = areIn(ours, theirs) ? ours : areIn(theirs, ours) ? theirs : ours.slice(0, start);
  return added.filter(each => !again.includes(each)).map(({ text }) => text);
}

/** After a sentence without a full stop, the next one gets a line of its own, unless a tag is in front of it. */
function goOn(text: string, sentence: string): string {
  const isOpen = !/(?:[.!?…。！？][^\s\p{L}\p{N}]*|(?:^|\s)#\p{L}\S*)$/u.test(text);
  return text + (isOpen && /^ ?\S/.test(sentence) ? `\n${sentence.trimStart()}` : sentence);
}

/** Stands behind the place of a sentence: what somebody adds before or after it does not come between. */
const REPLACED = 0.5;

/**
 * What an edit did to the sentences of a text: by their places, those that were `kept`, as they are written now, and what
 * was `added` before them, or in place of them.
 */
function compare(before: string, after: string) {
  // The first sentence may not stay the first, so it gets the blanks that the second one has.
  const splitAll = (text: string) => {
    const [, second = ' '] = split(text);
    return split((before.trim() === '' ? '\n\n' : blanksBefore(second)) + text.trim());
  };
  const [sentences, now] = [splitAll(before), splitAll(after)];
  const found = diffArrays(sentences.map(bare), now.map(bare), { maxEditLength: MOST_CHANGES }) ?? [
    { removed: true, added: false, count: sentences.length },
    { removed: false, added: true, count: now.length },
  ];
  const [kept, added] = [new Map<number, string>(), new Map<number, readonly string[]>()];
  let [place, next] = [0, 0];
  let replaced: number | null = null;
  for (const { removed: isRemoved, added: isAdded, count } of found) {
    const those = isRemoved ? [] : now.slice(next, next + count);
    if (isAdded) added.set(replaced ?? place, those);
    replaced = isRemoved ? place + REPLACED : null;
    if (!isAdded) {
      for (const [index, sentence] of those.entries()) {
        // Nobody has written the blanks before the first one.
        const written = next + index > 0 ? sentence : (sentences[place + index] ?? '');
        kept.set(place + index, blanksBefore(written) + sentence.trimStart());
      }
      place += count;
    }
    next += those.length;
  }
  return { sentences, kept, added };
}

/** The application writes one in front of the notes of new plays. */
const TAG = String.raw`#\p{L}[\p{L}\p{N}]*(?=\s|$)`;
const NUMBER_IN_LIST = String.raw`\d+\. `;
/** Not before a small letter: "the 2. round", "Great!" said Ana. */
const FULL_STOP = String.raw`(?<![.!?…])[.!?…][^\s\p{L}\p{N}]*(?=\s+[^\s\p{Ll}|»]|$)|[。！？]+`;
/** Some people write small letters only. */
const DOT_AFTER_WORD = String.raw`(?<=\p{L}{3})\.(?=\s)`;
const SENTENCE = new RegExp(
  String.raw`\s*(?:${TAG}|(?:${NUMBER_IN_LIST})?\S.*?(?:${FULL_STOP}|${DOT_AFTER_WORD}|(?=\n)|$))`,
  'gu',
);

/** Sentences and lines with the blanks before them. */
const split = (text: string): string[] =>
  text
    .trimEnd()
    .replace(/\r\n?|[\u2028\u2029]/g, '\n')
    .match(SENTENCE) ?? [];

/** Without the marks around it, which may change: somebody goes on, or makes a list of it. An emoji is no mark. */
function bare(text: string): string {
  const sentence = inOneLine(text);
  return sentence.replace(/^[\s\p{P}~|+>]+|[\s\p{P}~|+>]+$/gu, '') || sentence;
}

const blanksBefore = (sentence: string): string =>
  sentence.slice(0, sentence.length - sentence.trimStart().length);

const breaksBefore = (added?: Added): number => blanksBefore(added?.text ?? '').split('\n').length;
