/** Something that ranks a player, a result or a line of standings, with its place from 1. */
export type Positioned<Player> = Readonly<{ player: Player; position: number }>;

/** In order. Players who compare as equal share a place, and the next one gets the one after it. */
export function withPositions<Player>(
  players: readonly Player[],
  compare: (a: Player, b: Player) => number,
): Positioned<Player>[] {
  let position = 0;
  return players.toSorted(compare).map((player, index, sorted) => {
    const previous = sorted[index - 1];
    if (previous === undefined || compare(previous, player) !== 0) position++;
    return { player, position };
  });
}

/** Neighbours that share a place, together. */
export function groupByPosition<Entry extends Readonly<{ position: number }>>(
  entries: readonly Entry[],
): Entry[][] {
  const groups: Entry[][] = [];
  for (const entry of entries) {
    const group = groups.at(-1);
    if (group?.[0]?.position === entry.position) group.push(entry);
    else groups.push([entry]);
  }
  return groups;
}
