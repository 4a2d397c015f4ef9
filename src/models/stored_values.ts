import { readOddDate } from '#/extensions/date_time';

/*
 * How rows keep what has no column type of its own.
 */

/** A list of ids in one text, joined by ",": what is no id is dropped. */
export const readIds = (text: string | null): number[] =>
  (text ?? '')
    .split(',')
    .filter(piece => /^-?\d+$/.test(piece))
    .map(Number);

export const joinIds = (records: readonly Readonly<{ id: number }>[]): string =>
  records.map(({ id }) => id).join(',');

export const readTexts = (text: string | null): string[] => (text ? text.split(',') : []);

export const readDate = (text: string | null): string | null => (text ? readOddDate(text) : null);
