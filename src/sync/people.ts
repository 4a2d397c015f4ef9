import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayerTexts } from '#/models/play_texts';
import { PlayerState } from '#/models/player_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import { userKey } from '#/models/same_user';
import { getMergedPlayers } from '#/modules/merge_players';
import { newPerson } from '#/modules/new_player';
import type { RepositoryService } from '#/services/repositories/repository_service';
import type { NamesOf } from '#/sync/find_rows';

type Person = Stored<PlayerRepository>;
type Player = Pick<PlayerTexts, 'name' | 'username'>;
type Find = (player: Player) => Person | undefined;
type Plays = readonly Pick<PlayRef, 'players'>[];

/** Tells who the players on BGG are in this log. */
export type People = Readonly<{
  namesOf: NamesOf;
  /** Finds the players of one table in the log. `others` are already seated there. */
  find: (table: readonly Player[], others?: readonly number[]) => Find;
  /** The same, after the others were added to the log. */
  findOrAdd: (
    table: readonly Player[],
    others?: readonly number[],
  ) => Promise<(player: Player) => Person>;
}>;

/** `plays` are to be imported, `earlier` ones came before. */
export async function readPeople(
  repository: RepositoryService,
  plays: Plays = [],
  earlier: Plays = [],
): Promise<People> {
  const { playersService } = repository;
  const anonymous = await playersService.getAnonymousPlayer();
  const automa = await playersService.getAutomaPlayer();
  const rows = await playersService.getPlayers();
  // BGG may know them by the names that they had before, or that somebody merged into them had.
  const former = await getMergedPlayers(repository, rows);
  const users = usersByName([plays, earlier], [...rows, ...former]);

  /** The names under which the upload sends these two. */
  const findSpecial: Find = ({ name, username }) => {
    const key = nameKey(name);
    if (key === 'anonymous player' || (key === '' && username === '')) return anonymous;
    return key === 'automa' ? automa : undefined;
  };
  const findUser = ({ username }: Player): readonly Person[] => {
    const user = userKey(username);
    const isUser = ({ bggUsername }: Person) => userKey(bggUsername) === user;
    return user ? [...rows, ...former].filter(isUser) : [];
  };
  /**
   * People with the same name are told apart by their user names. A person without one here can only be one
   * of these users.
   */
  const findNamesakes =
    (people: readonly Person[]) =>
    ({ name, username }: Player): readonly Person[] => {
      const namesakes = people.filter(person => nameKey(person.name) === nameKey(name));
      const withoutUser = namesakes.filter(({ bggUsername }) => !bggUsername);
      if (!username) return [...withoutUser, ...namesakes];
      return users.get(name) === userKey(username) ? withoutUser : [];
    };
  const marks = [findUser, findNamesakes(rows), findNamesakes(former)] as const;
  // A log has thousands of plays with the same people.
  const candidates = new Map<string, readonly (readonly Person[])[]>();
  const findCandidates = (player: Player) => {
    const key = `${player.name}/${player.username}`;
    const known = candidates.get(key) ?? marks.map(findByMark => findByMark(player));
    candidates.set(key, known);
    return known;
  };

  const find: People['find'] = (table, others = []) => {
    const taken = new Set(others);
    const found = new Map<string, Person>();
    // Two names at one table are two people: all are looked for by one mark before anybody is by the next.
    for (const mark of marks.keys()) {
      for (const player of table) {
        if (findSpecial(player) || found.has(keyOf(player))) continue;
        const person = findCandidates(player)[mark]?.find(({ id }) => !taken.has(id));
        if (!person) continue;
        found.set(keyOf(player), person);
        taken.add(person.id);
      }
    }
    return player => findSpecial(player) ?? found.get(keyOf(player));
  };

  return {
    find,
    namesOf(id) {
      const row = [anonymous, automa, ...rows].find(person => person.id === id);
      return {
        name: row ? PlayerState.getSharedName(PlayerState.fromRepository(row)) : '',
        username: row?.bggUsername ?? '',
        former: former.filter(person => person.id === id).map(({ name }) => name),
      };
    },
    async findOrAdd(table, others) {
      const known = find(table, others);
      const added = new Map<string, Person>();
      for (const player of table) {
        if (known(player) || added.has(keyOf(player))) continue;
        const person = newPerson(player.name || player.username, player.username, rows);
        const row = { ...person, id: await playersService.addPlayer(person) };
        added.set(keyOf(player), row);
        rows.push(row);
        candidates.clear();
      }
      return player => known(player) ?? added.get(keyOf(player)) ?? anonymous;
    },
  };
}

/** For each name, of the users whom the log does not know, the one who plays under it most often. */
function usersByName(
  logs: readonly Plays[],
  people: readonly PlayerRepository[],
): ReadonlyMap<string, string> {
  const known = new Set(people.map(({ bggUsername }) => userKey(bggUsername)));
  const counts = new Map<string, number>();
  const names = new Map<string, string>();
  for (const plays of logs) {
    counts.clear();
    for (const { name, username } of plays.flatMap(({ players }) => players)) {
      const user = userKey(username);
      const key = JSON.stringify([name, user]);
      if (user && !known.has(user)) counts.set(key, (counts.get(key) ?? 0) + 1);
    }
    // The choice of an earlier import holds.
    const rarestFirst = [...counts].sort(([, a], [, b]) => a - b);
    for (const [key] of rarestFirst) names.set(...(JSON.parse(key) as [string, string]));
  }
  return names;
}

/** People are the same, however BGG writes them. */
const nameKey = (name: string): string => name.trim().toLowerCase();
const keyOf = ({ name, username }: Player): string => userKey(username) || ` ${nameKey(name)}`;
