/** The games of the picture by their BGG ids, row by row; null for a place without a game. */
export type Slots = readonly (number | null)[];

/**
 * Operations on one place of the ranking. Places that a smaller picture does not show keep their game for a
 * larger one.
 */
const change =
  (edit: (shown: Slots, place: number, game: number | null) => Slots) =>
  (slots: Slots, count: number, place: number, game: number | null = null): Slots => {
    const shown = getSlots(slots, count);
    const edited = getSlots(edit(shown, place, game), count);
    return [...edited, ...slots.slice(count)];
  };

/** Exactly so many places. */
export const getSlots = (slots: Slots, count: number): Slots =>
  Array.from({ length: count }, (_, place) => slots[place] ?? null);

export const putGame = change((shown, place, game) => shown.with(place, game));

/** The others move on. If the picture is full, the last one falls out. */
export const insertGame = change((shown, place, game) => shown.toSpliced(place, 0, game));

/** The others move up. */
export const removeGame = change((shown, place) => shown.toSpliced(place, 1));

export const moveGame = (slots: Slots, count: number, from: number, to: number): Slots => {
  const shown = getSlots(slots, count);
  const moved = shown.toSpliced(from, 1).toSpliced(to, 0, shown[from] ?? null);
  return [...moved, ...slots.slice(count)];
};
