import { groupBy } from '#/extensions/list';
import type { PlayerTexts } from '#/models/play_texts';
import { anonymousName, PlayerState } from '#/models/player_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import { userKey } from '#/models/same_user';
import { getFormerPlayers } from '#/modules/merge_players';
import { newPerson } from '#/modules/new_player';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { type NamesOf, pairUp } from '#/sync/find_rows';

type Person = Stored<PlayerRepository>;
type Player = Pick<PlayerTexts, 'name' | 'username'>;
type Plays = readonly Readonly<{ players: readonly Player[] }>[];

/** Tells who the players on BGG are in this log. */
export type People = Readonly<{
  namesOf: NamesOf;
  /** Finds the players of one table in the log. `others` are already seated there. */
  find: (
    table: readonly Player[],
    others?: readonly number[],
  ) => (player: Player) => Person | undefined;
  /** The same, after those whom the log lacks were added to it. */
  findOrAdd: (
    table: readonly Player[],
    others?: readonly number[],
  ) => Promise<(player: Player) => Person>;
}>;

/** `plays` are to be added to the log, `earlier` ones came before. */
export async function readPeople(
  repository: RepositoryService,
  plays: Plays = [],
  earlier: Plays = [],
): Promise<People> {
  const { playersService } = repository;
  const anonymous = await playersService.getAnonymousPlayer();
  const automa = await playersService.getAutomaPlayer();
  const rows = [anonymous, automa, ...(await playersService.getPlayers())].map(row => ({
    ...row,
    name: PlayerState.getSharedName(PlayerState.fromRepository(row)),
  }));
  const former = await getFormerPlayers(repository, rows);
  const users = chooseUsers([plays, earlier], [...rows, ...former]);

  /**
   * People with the same name are told apart by their user names. A person without one here can only be one
   * of these users.
   */
  const findNamesakes = (people: readonly Person[]) => {
    const byName = groupBy(people, nameKey);
    return (player: Player) => {
      const namesakes = byName.get(nameKey(player)) ?? [];
      const withoutUser = namesakes.filter(({ bggUsername }) => !bggUsername);
      if (!player.username) return [...withoutUser, ...namesakes];
      const user = users.get(nameKey(player)) ?? userKey(player.username);
      return user === userKey(player.username) ? withoutUser : [];
    };
  };
  const readMarks = () => {
    const byUser = groupBy([...rows, ...former], ({ bggUsername }) => userKey(bggUsername));
    const findUser = ({ username }: Player) => (username && byUser.get(userKey(username))) || [];
    return [findUser, findNamesakes(rows), findNamesakes(former)];
  };
  let marks = readMarks();

  const find: People['find'] = (table, others = []) => {
    // Several players may be anonymous.
    const taken = others.filter(id => id !== anonymous.id && id !== automa.id);
    const players = new Map(table.map(player => [keyOf(player), player]));
    const found = pairUp([...players.values()], marks, taken);
    return player => found.get(players.get(keyOf(player)) ?? player);
  };

  return {
    find,
    namesOf: id =>
      [...rows, ...former]
        .filter(person => person.id === id)
        .map(({ name, bggUsername }) => ({ name, username: bggUsername ?? '' })),
    async findOrAdd(table, others) {
      let found = find(table, others);
      for (const player of table) {
        if (found(player)) continue;
        const person = newPerson(nameOf(player), player.username, rows);
        rows.push({ ...person, id: await playersService.addPlayer(person) });
        marks = readMarks();
        found = find(table, others);
      }
      return player => found(player) ?? anonymous;
    },
  };
}

/** Of the users whom the log does not know, the one who plays most often under each name. */
function chooseUsers(
  logs: readonly Plays[],
  people: readonly Person[],
): ReadonlyMap<string, string> {
  const known = new Set(people.map(({ bggUsername }) => userKey(bggUsername)));
  const users = new Map<string, string>();
  // The choice of an earlier import holds.
  for (const plays of logs) {
    const players = plays.flatMap(({ players }) => players);
    const strangers = players.filter(({ username }) => username && !known.has(userKey(username)));
    const byUser = groupBy(strangers, ({ username }) => userKey(username));
    const rarestFirst = [...byUser.values()].toSorted((a, b) => a.length - b.length).flat();
    for (const player of rarestFirst) users.set(nameKey(player), userKey(player.username));
  }
  return users;
}

const nameOf = ({ name, username }: Partial<Player>): string =>
  name?.trim() || username || anonymousName;
const nameKey = (player: Partial<Player>): string => nameOf(player).toLowerCase();
const keyOf = (player: Player): string => userKey(player.username) || ` ${nameKey(player)}`;
