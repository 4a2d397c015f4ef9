import { type Chance, chance } from '#/services/demo/chance';
import { locations, playComments } from '#/services/demo/demo_words';
import type { Game } from './games';

export const collectionFlags = [
  'own',
  'prevowned',
  'fortrade',
  'want',
  'wanttoplay',
  'wanttobuy',
  'wishlist',
  'preordered',
] as const;

export type CollectionItem = {
  collid: number;
  gameId: number;
  /** The name of the edition, where it is not that of the game. */
  edition?: string;
  flags: Record<(typeof collectionFlags)[number], boolean>;
  wishlistpriority: number | null;
  rating: number | null;
  comment: string;
  /** When it was last changed, by the clock of the service. */
  lastmodified: string;
};

/** As the play form sends them: texts, whatever they hold. */
export type PlayPlayer = {
  name: string;
  username: string;
  color: string;
  position: string;
  score: string;
  win: boolean;
  rating: string;
  isNew: boolean;
};

export type Play = {
  id: number;
  gameId: number;
  date: string;
  quantity: number;
  length: number;
  incomplete: boolean;
  nowinstats: boolean;
  location: string;
  comments: string;
  players: PlayPlayer[];
};

export type Account = {
  username: string;
  password: string;
  userid: number;
  /** BGG puts a collection together when it is first asked for. So often it only promises one. */
  promises: number;
  collection: CollectionItem[];
  plays: Play[];
  /** How many more plays and entries it counts than it lists. */
  unlistedPlays: number;
  unlistedItems: number;
  /** The ids of the fan marks, by game. */
  fans: Map<number, number>;
};

export const createAccount = (
  games: ReadonlyMap<number, Game>,
  username: string,
  userid: number,
  items: number,
  plays: number,
): Account => ({
  username,
  password: 'meeple',
  userid,
  promises: 1,
  collection: createCollection(games, userid, items),
  plays: createPlays(games, username, userid, plays),
  unlistedPlays: 0,
  unlistedItems: 0,
  fans: new Map(),
});

export function createAccounts(games: ReadonlyMap<number, Game>): Account[] {
  const account = (username: string, userid: number, items: number, plays: number) =>
    createAccount(games, username, userid, items, plays);
  return [
    account('demo', 1001, 250, 230),
    account('newcomer', 1002, 0, 0),
    { ...account('patience', 1003, 5, 5), promises: Number.POSITIVE_INFINITY },
    account('nora', 1004, 60, 45),
    account('alexwood', 1005, 25, 120),
    account('alex_p', 1006, 8, 0),
    account('hanna', 1008, 12, 6),
    account('tomek', 1009, 12, 6),
    // A collector has everything.
    account('old_hatter', 1007, games.size + 1, 12),
  ];
}

/** The first game is there twice: owned in two copies. */
function createCollection(
  games: ReadonlyMap<number, Game>,
  userid: number,
  count: number,
): CollectionItem[] {
  const luck = chance(userid);
  // A small collection still has games of every kind.
  const step = count > 100 ? 1 : 4;
  return Array.from({ length: count }, (_, i): CollectionItem => {
    const gameId = i === count - 1 ? 1 : i * step + 1;
    const kind = i === count - 1 ? 0 : i % 10;
    return {
      collid: userid * 1000 + i,
      gameId,
      flags: {
        own: kind < 7,
        prevowned: kind === 7,
        fortrade: i % 25 === 3,
        want: false,
        wanttoplay: i % 12 === 5,
        wanttobuy: kind === 9 && i % 20 === 9,
        wishlist: kind === 8,
        preordered: kind === 9 && i % 20 !== 9,
      },
      wishlistpriority: kind === 8 && i !== 8 ? luck.between(1, 5) : null,
      rating: luck.once(3) ? null : luck.between(8, 20) / 2,
      comment: luck.once(8) ? 'Box is a little dented, all pieces there.' : '',
      lastmodified: `${dayBefore(i)} 12:00:00`,
    };
  }).filter(item => games.has(item.gameId));
}

const colors = ['Red', 'Blue', 'Green', 'Yellow', 'Purple', 'Black'];

/** Two of them share a name and are told apart by their user names alone. */
const friends = [
  { name: 'Nora', username: 'nora' },
  { name: 'Alex', username: 'alexwood' },
  { name: 'Alex', username: 'alex_p' },
  { name: 'Tomasz', username: '' },
  { name: 'Mireille', username: '' },
  { name: 'Jörg', username: '' },
  { name: 'Priya', username: '' },
  { name: 'Anonymous player', username: '' },
];

/** The newest first, more of them in the last months than in the years before. */
function createPlays(
  games: ReadonlyMap<number, Game>,
  username: string,
  userid: number,
  count: number,
): Play[] {
  const playable = [...games.values()].filter(game => game.type === 'boardgame');
  const favourites = playable.slice(0, 30);
  return Array.from({ length: count }, (_, i): Play => {
    const luck = chance(userid * 1000 + i);
    // The last ones are of games that the account does not have.
    const game = i > count - 6 ? luck.pick(playable.slice(-10)) : luck.pick(favourites);
    const daysAgo = Math.floor(((i * i) / 60) * Math.min(1, 230 / count) ** 2 + i / 2);
    return {
      id: userid * 10_000 + count - i,
      gameId: game.id,
      date: i === count - 1 ? '0000-00-00' : dayBefore(daysAgo),
      quantity: luck.once(20) ? 2 : 1,
      length: luck.once(4) ? 0 : luck.between(game.minTime, game.maxTime + 15),
      incomplete: luck.once(40),
      nowinstats: luck.once(40),
      location: luck.once(6) ? '' : luck.pick(locations),
      comments: luck.once(5) ? luck.pick(playComments) : '',
      players: createPlayers(luck, game, username, i === 3),
    };
  });
}

export const dayBefore = (days: number) =>
  new Date(Date.now() - days * 86_400_000).toISOString().slice(0, 10);

function createPlayers(
  luck: Chance,
  game: Game,
  username: string,
  withHalfPoints: boolean,
): PlayPlayer[] {
  const others = friends.filter(friend => friend.username !== username);
  const me = friends.find(friend => friend.username === username) ?? {
    name: username[0]?.toUpperCase() + username.slice(1),
    username,
  };
  const count = Math.min(luck.between(game.minPlayers, game.maxPlayers), 5);
  const seated = [me, ...luck.some(others, count - 1)];
  if (seated.length === 1) seated.push({ name: 'AUTOMA', username: '' });

  const isCooperative = game.mechanics.some(({ name }) => name === 'Cooperative Game');
  const allWin = luck.once(2);
  const scores = seated.map(() => luck.between(18, 95) + (withHalfPoints ? 0.5 : 0));
  const best = Math.max(...scores);
  const order = luck.some(
    seated.map((_, i) => i),
    seated.length,
  );
  const chosen = luck.some(colors, seated.length);
  return seated.map((player, i) => ({
    ...player,
    color: chosen[i] ?? '',
    position: String((order[i] ?? 0) + 1),
    score: isCooperative ? '' : String(scores[i]),
    win: isCooperative ? allWin : scores[i] === best,
    rating: luck.once(6) ? String(luck.between(5, 10)) : '',
    isNew: luck.once(10),
  }));
}
