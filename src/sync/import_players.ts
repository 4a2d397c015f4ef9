import type { PlayerRef, PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import { userKey } from '#/models/same_user';
import { getMergedPlayers } from '#/modules/merge_players';
import { newPerson } from '#/modules/new_player';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

type Find = (player: PlayerRef) => Stored<PlayerRepository>;

/** Somebody at a table, with the user names of the namesakes who sit there too. */
type Seat = Pick<PlayerRef, 'name' | 'username'> & Readonly<{ beside: readonly string[] }>;

/**
 * Adds the people of these plays whom the log does not know, and gives who is who. `earlier` are the
 * plays on BGG that came before.
 */
export async function importPlayers(
  services: Services,
  plays: readonly PlayRef[],
  earlier: readonly PlayRef[] = [],
): Promise<Find> {
  const { playersService, importService } = services.repository;
  const anonymous = await playersService.getAnonymousPlayer();
  const automa = await playersService.getAutomaPlayer();
  /** The names under which the upload sends these two. */
  const special = (player: Pick<PlayerRef, 'name' | 'username'>) => {
    const name = player.name.toLowerCase();
    if (name === 'anonymous player' || (name === '' && player.username === '')) return anonymous;
    return name === 'automa' ? automa : undefined;
  };

  const seatOf = new Map(plays.flatMap(({ players }) => players.map(toSeat)));
  // Who has a user name is found first: somebody beside them needs to know who that is.
  const seats = distinct([...seatOf.values()])
    .filter(seat => !special(seat))
    .sort((a, b) => a.beside.length - b.beside.length);
  const getPeople = async () => {
    const rows = await playersService.getPlayers();
    return [...rows, ...(await getMergedPlayers(services.repository, rows))];
  };
  const people: PlayerRepository[] = await getPeople();
  // Whoever was taken for somebody by an earlier import goes first.
  const users = new Map([...usersByName(plays, people), ...usersByName(earlier, people)]);
  const unknown: PlayerRepository[] = [];
  for (const seat of seats) {
    if (findPerson(people, seat, users)) continue;
    const person = newPerson(seat.name || seat.username, seat.username, people);
    people.push(person);
    unknown.push(person);
  }
  LogsModule.logWarnToSync(`players: ${seats.length} - new: ${unknown.length}`);
  await importService.addPlayers(unknown);

  const rows = await getPeople();
  const found = new Map(seats.map(seat => [keyOf(seat), findPerson(rows, seat, users)]));
  return player => {
    const seat = seatOf.get(player);
    return special(player) ?? (seat && found.get(keyOf(seat))) ?? anonymous;
  };
}

function toSeat(
  player: PlayerRef,
  _: number,
  table: readonly PlayerRef[],
): [player: PlayerRef, seat: Seat] {
  const namesakes = player.username ? [] : table.filter(({ name }) => name === player.name);
  const beside = namesakes.flatMap(({ username }) => userKey(username) || []);
  const { name, username } = player;
  return [player, { name, username, beside: [...new Set(beside)].sort() }];
}

/**
 * Two people may have one name, and then their user names tell them apart. Somebody without one here
 * can be only one of them: the one whom `users` has under that name. Who sits beside the other is
 * somebody else.
 */
function findPerson<Person extends PlayerRepository>(
  people: readonly Person[],
  { name, username, beside }: Seat,
  users: ReadonlyMap<string, string>,
): Person | undefined {
  const user = userKey(username);
  const others = beside.map(username => findPerson(people, { name, username, beside: [] }, users));
  const namesakes = people.filter(person => person.name === name && !others.includes(person));
  const withoutUser = namesakes.find(({ bggUsername }) => !bggUsername);
  if (!user) return withoutUser ?? namesakes[0];
  const known = people.find(({ bggUsername }) => userKey(bggUsername) === user);
  return known ?? (users.get(name) === user ? withoutUser : undefined);
}

/** For each name, of the users whom the log does not know, the one who plays under it most often. */
function usersByName(
  plays: readonly PlayRef[],
  people: readonly PlayerRepository[],
): ReadonlyMap<string, string> {
  const known = new Set(people.map(({ bggUsername }) => userKey(bggUsername)));
  const counts = new Map<string, number>();
  for (const { name, username } of plays.flatMap(({ players }) => players)) {
    const user = userKey(username);
    const key = JSON.stringify([name, user]);
    if (user && !known.has(user)) counts.set(key, (counts.get(key) ?? 0) + 1);
  }
  const rarestFirst = [...counts].sort(([, a], [, b]) => a - b);
  return new Map(rarestFirst.map(([key]) => JSON.parse(key) as [string, string]));
}

const keyOf = ({ name, username, beside }: Seat): string =>
  JSON.stringify([name, username, beside]);

const distinct = (seats: readonly Seat[]): Seat[] => [
  ...new Map(seats.map(seat => [keyOf(seat), seat])).values(),
];
