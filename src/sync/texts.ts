import { getDateStringDB, readPlayDate } from '#/extensions/date_time';
import { anonymousName } from '#/models/player_state';

/** Texts of a play, a player or an entry, by the names of BGG's forms. Unknown texts are missing. */
export type Texts = Readonly<Record<string, string | undefined>>;

export const isBlank = (text: string | undefined): boolean => !text || text === '0';

export const isWritten = (name: string): boolean => name === 'comment' || name === 'comments';

/** Whether both texts say the same. An unknown text matches every other. */
export const isSameText = (
  name: string,
  one: string | undefined,
  other: string | undefined,
): boolean =>
  one === other ||
  one === undefined ||
  other === undefined ||
  spelled(name, one) === spelled(name, other);

export const areSameTexts = (one: Texts, other: Texts): boolean =>
  Object.keys(one).every(name => isSameText(name, one[name], other[name]));

/** Before they are compared: BGG spells some texts in another way than they were sent. */
export function spelled(name: string, text: string): string {
  // Dates that no calendar has are all the same one here.
  if (name === 'playdate') return getDateStringDB(readPlayDate(text));
  if (name === 'quantity') return text || '1';
  if (name === 'name') return (inOneLine(text) || anonymousName).toLowerCase();
  if (name === 'username') return inOneLine(text).toLowerCase();
  if (isWritten(name) || name === 'location' || name === 'color') return inOneLine(text);
  if (name !== 'score' && text === '') return '0';
  return text !== '' && Number.isFinite(Number(text)) ? String(Number(text)) : text;
}

/** Both, unless one holds the other. */
export function joinTexts(remote: string, local: string): string {
  if (hasWords(remote, local)) return remote;
  return hasWords(local, remote) ? local : `${remote}\n\n${local}`;
}

export const hasWords = (text: string, part: string): boolean =>
  inOneLine(text).includes(inOneLine(part));

/** BGG may break lines in another way. */
export const inOneLine = (text: string): string => text.trim().replace(/\s+/g, ' ');
