import { groupBy } from '#/extensions/list';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { isSameUser } from '#/models/same_user';
import { getLocationsByName, inShort } from '#/modules/locations';
import { readManyPlays } from '#/modules/read_plays';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { findRows } from '#/sync/find_rows';
import { readPeople } from '#/sync/people';

/** A name on BGG that nobody had here by then, and who or what has its place in the same play. */
type Unknown = Readonly<{
  kind: 'formerPlayer' | 'formerLocation';
  name: string;
  username: string;
  date: string;
  here: Readonly<{ id: number; name: string }>;
}>;

/** A few plays may have been corrected on BGG. */
const TIMES = 3;

/**
 * Earlier versions noted nothing of people and places that were renamed or merged. If BGG has a name that the log
 * lacks, or that only a later one has here, and the same person or place is here in several of its plays, it is a
 * former name. That has to be known before new plays are added, or they bring somebody of that name.
 */
export async function noteFormerNames(
  repository: RepositoryService,
  listed: readonly PlayRef[],
  username: string,
): Promise<void> {
  const { bggNotesService, playsService } = repository;
  const rows = await playsService.getUnnotedPlays();
  // As a rule, an earlier import has noted all of them.
  if (rows.length === 0) return;
  const firstDays = readFirstDays(listed);
  // Once one name is known, another one at the same tables may be the only one left.
  for (let isNews = true; isNews; ) {
    isNews = false;
    const unknown = await readUnknown(repository, rows, listed, username);
    for (const { kind, name, username, here } of findFormer(unknown, firstDays)) {
      if (await hadName(repository, kind, here.id, name)) continue;
      const data = kind === 'formerPlayer' ? { name, bggUsername: username || null } : { name };
      await bggNotesService.add(kind, data, { entryId: here.id });
      isNews = true;
    }
  }
}

/** Whether a person or place was called so. Another one may have the name by now. */
export const hadName = async (
  { bggNotesService }: RepositoryService,
  kind: Unknown['kind'],
  id: number | null,
  name: string,
): Promise<boolean> =>
  (await bggNotesService.getNotes(kind)).some(
    ({ entryId, data }) => entryId === id && inShort(data.name) === inShort(name),
  );

async function readUnknown(
  repository: RepositoryService,
  rows: readonly Stored<PlaysRepository>[],
  listed: readonly PlayRef[],
  username: string,
): Promise<readonly Unknown[]> {
  const people = await readPeople(repository);
  const places = await getLocationsByName(repository);
  // Whoever came later cannot be meant, but got a name that was free again.
  const { countsService } = repository;
  const playersSince = await countsService.getFirstDays('playerId');
  const placesSince = await countsService.getFirstDays('locationId');
  const strangersOf = ({ date, texts }: PlayRef) =>
    texts.players.filter(player => {
      const person = people.find([player])(player);
      if (!person) return true;
      const isNamed = !player.username && !person.isAnonymous && !person.isAutoma;
      return isNamed && (playersSince.get(person.id) ?? '') > date;
    });
  const hasNewPlace = ({ date, location }: PlayRef) => {
    const place = places.get(inShort(location));
    return inShort(location) !== '' && (!place || (placesSince.get(place.id) ?? '') > date);
  };
  const remote = new Map(
    listed
      .filter(play => hasNewPlace(play) || strangersOf(play).length > 0)
      .map(play => [play.id, play]),
  );

  const unknown: Unknown[] = [];
  const compare = (there: PlayRef, play: PlayState) => {
    const { date, location, texts } = there;
    const own = PlayTexts.of(play);
    const found = findRows(texts.players, own.players, [own], people.namesOf);
    // Where somebody was deleted here, whoever is left may be anybody.
    const isWhole = texts.players.length === own.players.length;
    for (const player of isWhole ? strangersOf(there) : []) {
      const here = play.players.find(({ id }) => id === found.get(player))?.player;
      // The owner of the device has just been asked whether this user is them.
      const isOther = here?.me && isSameUser(player.username, username);
      if (!here || here.isAnonymous || here.isAutoma || isOther) continue;
      unknown.push({ ...player, kind: 'formerPlayer', date, here });
    }
    if (play.location && hasNewPlace(there)) {
      const here = play.location;
      unknown.push({ kind: 'formerLocation', name: location, username: '', date, here });
    }
  };
  const ids = rows.filter(({ bggPlayId }) => remote.has(bggPlayId)).map(({ id }) => id);
  for await (const plays of readManyPlays(repository, ids)) {
    for (const play of plays) {
      const there = remote.get(play.bggPlayId);
      if (there) compare(there, play);
    }
  }
  return unknown;
}

function findFormer(
  unknown: readonly Unknown[],
  firstDays: ReadonlyMap<string, string>,
): readonly Unknown[] {
  const byName = groupBy(unknown, ({ kind, name, username }) =>
    [kind, inShort(name), inShort(username)].join(),
  );
  return [...byName.values()].flatMap(same => {
    const [most = []] = [...groupBy(same, ({ here }) => here.id).values()].toSorted(
      (a, b) => b.length - a.length,
    );
    const others = same.length - most.length;
    // If BGG never had the present name by then, one play is enough.
    const isEarlier = ({ here, date }: Unknown) =>
      (firstDays.get(inShort(here.name)) ?? '9') > date;
    const isSure = most.length >= TIMES * Math.max(1, others);
    return isSure || (others === 0 && most.every(isEarlier)) ? most.slice(0, 1) : [];
  });
}

/** The days of the first plays on BGG with each person and at each place. */
function readFirstDays(plays: readonly PlayRef[]): ReadonlyMap<string, string> {
  const latestFirst = plays.toSorted((a, b) => (a.date < b.date ? 1 : -1));
  return new Map(
    latestFirst.flatMap(({ date, location, players }) =>
      [location, ...players.map(({ name }) => name)].map(name => [inShort(name), date] as const),
    ),
  );
}
