import { dequal } from 'dequal';
import {
  isSamePerson,
  type ListedTexts,
  type OwnPlayTexts,
  type PlayerTexts,
  type PlayTexts,
} from '#/models/play_texts';
import { areSameTexts, layOver, type Told } from '#/models/told';

type Listed = ListedTexts['players'][number];

/** Another name under which BGG may know the player of that id. */
export type Alias = Readonly<{ id: number; name: string }>;

/** A play as BGG was told of it. Older versions did not note all of it. */
export type ToldPlay = Readonly<{
  facts: Partial<PlayTexts['facts']>;
  players: readonly (Partial<PlayerTexts> &
    Pick<OwnPlayTexts['players'][number], 'key' | 'name' | 'username'>)[];
}>;

/** What older versions noted: the texts that were changed, and null for the whole play. */
export type OlderPlayChanges = Readonly<{
  changes: Readonly<{
    facts: Partial<PlayTexts['facts']>;
    players: Readonly<
      Record<
        string,
        Readonly<{
          is: 'NEW' | 'CHANGED' | 'GONE';
          name: string;
          username: string;
          texts: Partial<PlayerTexts>;
        }>
      >
    >;
  }> | null;
}>;

export const PlayChanges = {
  /** What BGG was told of a play that said this here when the change was noted. */
  toldOf(
    {
      data,
      doneDate,
    }: Readonly<{ data: Told<ToldPlay> | OlderPlayChanges; doneDate: string | null }>,
    here: OwnPlayTexts,
  ): Told<ToldPlay> {
    const isDone = doneDate !== null;
    if ('told' in data) return { told: data.told, isHeard: data.isHeard || isDone };
    // BGG has all of it, or none.
    if (isDone) return { told: [here], isHeard: true };
    if (!data.changes) return { told: [], isHeard: false };
    const { facts, players } = data.changes;
    const unchanged = here.players.flatMap(player => {
      const { is, texts } = players[player.key] ?? {};
      return is === 'NEW' ? [] : { ...without(player, texts), ...personOf(player) };
    });
    const gone = Object.entries(players).flatMap(([key, { is, name, username }]) =>
      is === 'GONE' ? { key, name, username } : [],
    );
    const before = { facts: without(here.facts, facts), players: [...unchanged, ...gone] };
    return { told: [before], isHeard: false };
  },

  /** What BGG may have of a play that shall be there as it is here: anything, where this one says something. */
  unknown: ({ facts, players }: OwnPlayTexts): ToldPlay => ({
    facts: { ...unsaid(facts), comments: '' },
    players: players.map(player => ({ ...unsaid(player), ...personOf(player) })),
  }),

  /** Whether BGG has yet to hear something of it. */
  areLeft: (here: OwnPlayTexts, { told, isHeard }: Told<ToldPlay>): boolean => {
    const latest = told.at(-1);
    return !isHeard || !dequal(latest, here);
  },

  /**
   * What was changed here of a play, laid over what BGG has. The players are in the order of BGG; those
   * who sit at the table here, too, have their `key`.
   */
  layOver<Player extends Listed>(
    there: Readonly<{ facts: PlayTexts['facts']; players: readonly Player[] }>,
    here: OwnPlayTexts,
    state: Told<ToldPlay>,
    aliases: readonly Alias[] = [],
  ) {
    const { told, isHeard } = state;
    const ofPlayer = (key: string) =>
      told.flatMap(({ players }) => players.find(each => each.key === key) ?? []);
    const pairs = findPairs(there.players, here, told, aliases);
    const kept = there.players.flatMap((player): (Player & { key?: string })[] => {
      const key = pairs.get(player);
      const own = here.players.find(each => each.key === key);
      if (!own) return key === undefined ? [player] : [];
      return [layOver(player, own, { told: ofPlayer(own.key), isHeard }) as Player];
    });
    const found = new Set(pairs.values());
    const missing = here.players.filter(({ key, ...player }) => {
      const latest = ofPlayer(key).at(-1);
      // Who was there all along and is no longer left the table on BGG.
      const wasThere = latest && ofPlayer(key).length === told.length;
      const hasLeft = wasThere && areSameTexts(player, latest);
      return !found.has(key) && !hasLeft;
    });
    return {
      facts: layOver(there.facts, here.facts, {
        told: told.map(({ facts }) => facts),
        isHeard,
      }) as PlayTexts['facts'],
      players: [...kept, ...missing],
    };
  },
};

const personOf = ({ key, name, username }: OwnPlayTexts['players'][number]) => ({
  key,
  name,
  username,
});

const without = <T extends object>(texts: T, changed: object = {}): Partial<T> =>
  Object.fromEntries(Object.entries(texts).filter(([name]) => !(name in changed))) as Partial<T>;

const unsaid = <T extends object>(texts: T): Partial<T> =>
  Object.fromEntries(Object.entries(texts).filter(([, text]) => text === '')) as Partial<T>;

/** Who of the players on BGG is who here. */
function findPairs(
  there: readonly Listed[],
  here: OwnPlayTexts,
  told: readonly ToldPlay[],
  aliases: readonly Alias[],
): ReadonlyMap<Listed, string> {
  const pairs = new Map<Listed, string>();
  const isHere = (key: string) => here.players.some(player => player.key === key);
  const gone = told.flatMap(({ players }) => players).filter(({ key }) => !isHere(key));
  const people = new Map([...here.players, ...gone].map(player => [player.key, player]));
  const others = [...people.values()].filter(person => {
    const names = aliases.filter(({ id }) => person.key.startsWith(`${id}/`));
    const known = [person, ...names.map(({ name }) => ({ ...person, name }))];
    const found = there.find(
      player => !pairs.has(player) && known.some(each => isSamePerson(player, each)),
    );
    if (found) pairs.set(found, person.key);
    return !found;
  });
  // Somebody who was renamed on one side has the same result there. With another one it is somebody else.
  // Who came or left lately is no such case: BGG may not list that yet.
  const wasThere = (key: string) => told[0]?.players.some(player => player.key === key);
  const renamed = others.filter(({ key }) => isHere(key) && wasThere(key));
  const wasTold = ({ score = '', win }: Listed, key: string) =>
    told.some(({ players }) =>
      players.some(each => each.key === key && areSameTexts({ score, win }, each)),
    );
  for (const { key } of renamed) {
    const found = there.find(player => !pairs.has(player) && wasTold(player, key));
    if (found) pairs.set(found, key);
  }
  return pairs;
}
