import { prepareToFind } from '#/extensions/find_by_name';

/** Each tag once, where it stood first. */
export const withoutRepeats = (tags: readonly string[]): readonly string[] => [...new Set(tags)];

/**
 * Adds what was typed, unless it is there. Tags are stored with commas between them, so a comma
 * parts two tags; the space that a phone's keyboard leaves after a word belongs to none.
 */
export const addTags = (tags: readonly string[], typed: string): readonly string[] =>
  withoutRepeats([
    ...tags,
    ...typed
      .split(',')
      .map(tag => tag.trim())
      .filter(Boolean),
  ]);

/** The known tags that contain what has been typed so far, whatever the capitals and accents. */
export function suggestTags(known: readonly string[], typed: string): readonly string[] {
  const text = prepareToFind(typed);
  return text === '' ? [] : withoutRepeats(known).filter(tag => prepareToFind(tag).includes(text));
}
