import type { OwnPlayTexts, PlayerTexts, PlayTexts } from '#/models/play_texts';
import { isSameUser } from '#/models/same_user';

type PlayerChange = Readonly<{
  /** `texts` holds all of them for a new player, the changed ones, or none for one who left. */
  is: 'NEW' | 'CHANGED' | 'GONE';
  name: string;
  username: string;
  texts: Partial<PlayerTexts>;
}>;

/** What was changed here of a play that BGG has, too. */
export type PlayChanges = Readonly<{
  facts: Partial<PlayTexts['facts']>;
  players: Readonly<Record<string, PlayerChange>>;
}>;

export const PlayChanges = {
  none: { facts: {}, players: {} } as PlayChanges,

  between(before: OwnPlayTexts, now: OwnPlayTexts): PlayChanges {
    const old = new Map(before.players.map(player => [player.key, player]));
    const players: Record<string, PlayerChange> = {};
    for (const { key, ...player } of now.players) {
      const was = old.get(key);
      const texts = was ? changed(was, player) : player;
      if (Object.keys(texts).length > 0) {
        players[key] = { ...personOf(player), is: was ? 'CHANGED' : 'NEW', texts };
      }
      old.delete(key);
    }
    for (const [key, player] of old) {
      players[key] = { ...personOf(player), is: 'GONE', texts: {} };
    }
    return { facts: changed(before.facts, now.facts), players };
  },

  /** All that the play says, for one that shall be on BGG as it is here. */
  everything: ({ facts, players }: OwnPlayTexts): PlayChanges => ({
    facts: said(facts),
    players: Object.fromEntries(
      players.map(({ key, ...player }) => [
        key,
        { ...personOf(player), is: 'CHANGED', texts: said(player) },
      ]),
    ),
  }),

  isEmpty: ({ facts, players }: PlayChanges): boolean =>
    Object.keys(facts).length + Object.keys(players).length === 0,

  join: (first: PlayChanges, next: PlayChanges): PlayChanges => ({
    facts: { ...first.facts, ...next.facts },
    players: {
      ...first.players,
      ...Object.fromEntries(
        Object.entries(next.players).map(([key, change]) => {
          const old = first.players[key];
          return old && change.is === 'CHANGED'
            ? [key, { ...old, texts: { ...old.texts, ...change.texts } }]
            : [key, change];
        }),
      ),
    },
  }),

  /**
   * The form of BGG replaces a whole play, so what was not changed here goes back as it came. `now`
   * tells who sits at the table.
   */
  layOver(onBgg: PlayTexts, { facts, players }: PlayChanges, now: OwnPlayTexts): PlayTexts {
    const pairs = findPairs(onBgg.players, players, now);
    const kept = onBgg.players.flatMap(there => {
      const change = players[pairs.get(there) ?? ''];
      return change?.is === 'GONE' ? [] : { ...there, ...change?.texts };
    });
    const found = new Set(pairs.values());
    const missing = now.players.filter(({ key }) => players[key] && !found.has(key));
    return { facts: { ...onBgg.facts, ...facts }, players: [...kept, ...missing] };
  },
};

const personOf = ({ name, username }: PlayerTexts) => ({ name, username });

const changed = <T extends Partial<PlayerTexts> | PlayTexts['facts']>(before: T, now: T) =>
  pick(now, ([name, text]) => text !== before[name as keyof T]);

const said = <T extends object>(texts: T) => pick(texts, ([, text]) => text !== '');

const pick = <T extends object>(texts: T, isWanted: (entry: [string, string]) => boolean) =>
  Object.fromEntries(Object.entries(texts).filter(isWanted)) as Partial<T>;

/** Who of the players on BGG is who here. */
function findPairs(
  there: readonly PlayerTexts[],
  changes: PlayChanges['players'],
  now: OwnPlayTexts,
): ReadonlyMap<PlayerTexts, string> {
  const pairs = new Map<PlayerTexts, string>();
  const gone = Object.entries(changes).flatMap(([key, change]) =>
    change.is === 'GONE' ? { key, ...change } : [],
  );
  const others = [...now.players, ...gone].filter(person => {
    const found = there.find(player => !pairs.has(player) && isSamePerson(player, person));
    if (found) pairs.set(found, person.key);
    return !found;
  });
  // Somebody who was renamed on one side sits in the same order. Who came or left lately is no such
  // case: BGG may not list that yet.
  const renamed = others.filter(({ key }) => (changes[key]?.is ?? 'CHANGED') === 'CHANGED');
  const unknown = there.filter(player => !pairs.has(player));
  for (const [index, person] of renamed.entries()) {
    const player = unknown[index];
    if (player) pairs.set(player, person.key);
  }
  return pairs;
}

const isSamePerson = (
  one: Pick<PlayerTexts, 'name' | 'username'>,
  other: Pick<PlayerTexts, 'name' | 'username'>,
): boolean =>
  one.username && other.username
    ? isSameUser(one.username, other.username)
    : one.name.toLowerCase() === other.name.toLowerCase();
