/** Texts that both this device and BGG keep, by the names of BGG's forms. One that nobody knows is missing. */
type Texts = Readonly<Record<string, string | undefined>>;

/** What BGG was told of something that has changed here. */
export type Told<Version> = Readonly<{
  /**
   * What it said when BGG and this device agreed, and all that BGG was sent since, the latest last. BGG's
   * lists may still show any of it.
   */
  told: readonly Version[];
  /** BGG has the latest of them for certain. */
  isHeard: boolean;
}>;

/**
 * What was changed here, laid over what BGG has. Who else changed something there keeps it: of a text
 * that both have written, both stay; of a number that both have changed, the one that is sent last.
 */
export const layOver = (there: Texts, here: Texts, { told, isHeard }: Told<Texts>): Texts => {
  const laid: Record<string, string | undefined> = { ...there };
  const latest = told.at(-1);
  for (const [name, own] of Object.entries(here)) {
    const text = there[name];
    const isText = (other: string | undefined) => isSameText(name, other, text);
    const isChangedHere = !latest || latest[name] !== own;
    if (text !== undefined && !isChangedHere && isText(own)) continue;
    // Whatever else BGG says, it has yet to show or to hear what it says here.
    const isNews = !isText(own) && !told.some(version => isText(version[name]));
    if (!isNews || !latest) laid[name] = own;
    else if (isWritten(name) && (isChangedHere || !isHeard))
      laid[name] = joinNotes(text ?? '', own ?? '');
    else if (isChangedHere) laid[name] = own;
  }
  return laid;
};

/** The latest version that BGG was told, with all that this device has taken over from there since. */
export const takenOver = (there: Texts, laid: Texts, latest: Texts = {}): Texts => ({
  ...latest,
  ...Object.fromEntries(
    Object.entries(laid).filter(([name, text]) => isSameText(name, text, there[name])),
  ),
});

/** Whether both say the same. What nobody knows may be anything. */
export const isSameText = (
  name: string,
  one: string | undefined,
  other: string | undefined,
): boolean =>
  one === undefined || other === undefined || spelled(name, one) === spelled(name, other);

export const areSameTexts = (one: Texts, other: Texts): boolean =>
  Object.keys(one).every(name => isSameText(name, one[name], other[name]));

const isWritten = (name: string) => name === 'comment' || name === 'comments';

/** Before they are compared: BGG spells some texts in another way than they were sent. */
function spelled(name: string, text: string): string {
  if (name === 'playdate') return text.slice(0, 10);
  if (name === 'quantity') return text || '1';
  if (name === 'name' || name === 'username') return wordsOf(text).toLowerCase();
  if (isWritten(name) || name === 'location' || name === 'color') return wordsOf(text);
  if (name !== 'score' && text === '') return '0';
  return text !== '' && Number.isFinite(Number(text)) ? String(Number(text)) : text;
}

/** Both, unless one holds the other. */
function joinNotes(there: string, here: string): string {
  if (hasWords(there, here)) return there;
  return hasWords(here, there) ? here : `${there}\n\n${here}`;
}

/**
 * Whether two comments became one. It takes the place of the one here, and both were told: a list that lags
 * behind shows only the other one, which is no news then.
 */
export const areJoined = (here: string, there: string, sent: string): boolean =>
  sent !== here && sent !== there;

export const hasWords = (text: string, part: string): boolean =>
  wordsOf(text).includes(wordsOf(part));

/** BGG may break lines in another way. */
const wordsOf = (text: string): string => text.trim().replace(/\s+/g, ' ');
