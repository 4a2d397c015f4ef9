import type { PlayerTexts, PlayVersion } from '#/models/play_texts';
import { isSameUser } from '#/models/same_user';
import { areSameTexts, isSameText } from '#/sync/texts';

/** The names of a person here, by id. */
export type NamesOf = (
  person: number,
) => Readonly<{ name: string; username: string; former: readonly string[] }>;

type Row = PlayVersion['players'][number];
type Player = Pick<PlayerTexts, 'name' | 'username'>;

/**
 * Which of the players on BGG has which result here, also among those that were deleted here. All are
 * looked for by one mark before anybody is by the next, so that nobody gets the result of a namesake.
 */
export function findRows(
  remote: readonly PlayerTexts[],
  local: readonly Row[],
  base: readonly PlayVersion[],
  namesOf: NamesOf,
): ReadonlyMap<PlayerTexts, number> {
  const isHere = (row: number) => local.some(own => own.row === row);
  const gone = base.flatMap(({ players }) => players).filter(({ row }) => !isHere(row));
  const left = new Map([...gone, ...local].map(player => [player.row, player]));
  const versionsOf = ({ row }: Row) =>
    base.flatMap(({ players }) => players.find(player => player.row === row) ?? []);

  const found = new Map<PlayerTexts, number>();
  const take = (isMeant: (player: PlayerTexts, row: Row) => boolean) => {
    for (const player of remote) {
      const row = found.has(player)
        ? undefined
        : [...left.values()].find(each => isMeant(player, each));
      if (!row) continue;
      found.set(player, row.row);
      left.delete(row.row);
    }
  };
  const isCalled = (player: Player, name: string) => isSameText('name', player.name, name);
  const marks: readonly ((player: PlayerTexts, row: Row) => boolean)[] = [
    (player, row) => versionsOf(row).some(version => isSamePerson(player, version)),
    (player, { person }) => isSameUser(player.username, namesOf(person).username),
    (player, { person }) => isCalled(player, namesOf(person).name),
    (player, { person }) => namesOf(person).former.some(name => isCalled(player, name)),
  ];
  const hasResult = ({ score, win }: PlayerTexts, row: Row) =>
    [...versionsOf(row), row].some(own =>
      areSameTexts({ score, win }, { score: own.score, win: own.win }),
    );
  for (const isMarked of marks) {
    // Namesakes are told apart by their results.
    take((player, row) => isMarked(player, row) && hasResult(player, row));
    take(isMarked);
  }

  // The others may have been renamed on BGG, and kept their results. Players who were added or removed here
  // lately are left out, as BGG may not list that yet.
  const wasThere = (row: Row) => isHere(row.row) && versionsOf(row).length === base.length;
  const isRenamed = (player: PlayerTexts, row: Row) => {
    const before = versionsOf(row).at(-1) ?? row;
    const isKept = (name: 'color' | 'position' | 'score') =>
      before[name] === '' || isSameText(name, player[name], before[name]);
    return wasThere(row) && isKept('color') && isKept('position') && isKept('score');
  };
  take((player, row) => isRenamed(player, row) && (row.score !== '' || row.win === '1'));
  const isLast =
    remote.length - found.size === 1 && [...left.values()].filter(wasThere).length === 1;
  if (isLast) take(isRenamed);
  return found;
}

export const isSamePerson = (one: Player, other: Player): boolean =>
  one.username && other.username
    ? isSameUser(one.username, other.username)
    : isSameText('name', one.name, other.name);
