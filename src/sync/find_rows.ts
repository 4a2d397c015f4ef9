import { type PlayerTexts, type PlayVersion, resultsOf } from '#/models/play_texts';
import { isSameUser } from '#/models/same_user';
import { isSameText } from '#/sync/texts';

type Row = PlayVersion['players'][number];
type Player = Pick<PlayerTexts, 'name' | 'username'>;

/** The names of a person here, by id: the present one, then those that BGG may still have. */
export type NamesOf = (person: number) => readonly Player[];

/** Which of the players on BGG has which result here, also among those that were deleted here. */
export function findRows(
  remote: readonly PlayerTexts[],
  local: readonly Row[],
  base: readonly PlayVersion[],
  namesOf: NamesOf,
): ReadonlyMap<PlayerTexts, number> {
  const listed = base.flatMap(({ players }) => players);
  const rows = new Map([...listed, ...local].map(player => [player.row, player]));

  const hasSameName = (player: PlayerTexts, own: Row) =>
    resultsOf(base, own.row).some(version => isSamePerson(player, version));
  const hasNameHere = (player: PlayerTexts, { person }: Row) =>
    namesOf(person).some(name => isSamePerson(player, name));
  /** The result that BGG is known to have. What is blank there may have been filled in since. */
  const resultOf = (own: Row) => {
    const before = resultsOf(base, own.row).at(-1) ?? own;
    return (['color', 'position', 'score'] as const).flatMap(name =>
      before[name] === '' ? [] : [[name, before[name]] as const],
    );
  };
  const hasSameResult = (player: PlayerTexts, own: Row) =>
    resultOf(own).every(([name, text]) => isSameText(name, player[name], text));
  const isAtSamePlace = (player: PlayerTexts, own: Row) => {
    const namesakes = remote.filter(other => hasSameName(other, own));
    const rowsOfName = [...rows.values()].filter(other => hasSameName(player, other));
    return namesakes.indexOf(player) === rowsOfName.indexOf(own);
  };
  // Somebody may have left there, and a newcomer sits beside the others.
  const hasOtherColor = ({ color }: PlayerTexts, own: Row) =>
    color !== '' &&
    resultOf(own).some(([name, text]) => name === 'color' && !isSameText(name, color, text));
  // BGG may not list yet who was added or removed here lately.
  const wasThere = (own: Row) =>
    local.includes(own) && resultsOf(base, own.row).length === base.length;
  const isStranger = (player: PlayerTexts) =>
    ![...rows.values()].some(own => hasSameName(player, own) || hasNameHere(player, own));
  const isOnlyOne =
    remote.length === base.at(-1)?.players.length && remote.filter(isStranger).length === 1;
  const marks: readonly ((player: PlayerTexts, own: Row) => boolean)[] = [
    // Namesakes are told apart by their results, and those without by their order.
    (player, own) =>
      hasSameName(player, own) && resultOf(own).length > 0 && hasSameResult(player, own),
    (player, own) => hasSameName(player, own) && isAtSamePlace(player, own),
    hasSameName,
    hasNameHere,
    // Somebody else sat there: BGG has the result under another name.
    (player, own) =>
      wasThere(own) &&
      ((isOnlyOne && !hasOtherColor(player, own)) ||
        ((own.score !== '' || own.win === '1') && hasSameResult(player, own))),
  ];
  const findBy = (isMeant: (typeof marks)[number]) => (player: PlayerTexts) =>
    [...rows.values()].filter(own => isMeant(player, own)).map(({ row }) => ({ id: row }));
  const found = pairUp(remote, marks.map(findBy));
  return new Map([...found].map(([player, { id }]) => [player, id]));
}

/**
 * Gives each player one of the items found for it, and each item to one player. All players are looked for by
 * one mark before anybody is by the next, so that nobody gets what belongs to a namesake.
 */
export function pairUp<Player, Item extends Readonly<{ id: number }>>(
  players: readonly Player[],
  marks: readonly ((player: Player) => readonly Item[])[],
  others: readonly number[] = [],
): ReadonlyMap<Player, Item> {
  const taken = new Set(others);
  const pairs = new Map<Player, Item>();
  for (const findByMark of marks) {
    for (const player of players) {
      const item = pairs.has(player) ? null : findByMark(player).find(({ id }) => !taken.has(id));
      if (!item) continue;
      pairs.set(player, item);
      taken.add(item.id);
    }
  }
  return pairs;
}

export const isSamePerson = (one: Player, other: Player): boolean =>
  one.username && other.username
    ? isSameUser(one.username, other.username)
    : isSameText('name', one.name, other.name);
