import { type Account, createAccounts } from './accounts';
import { createGames, type Game } from './games';
import type { Lag } from './lag';
import type { ShortLists } from './short_lists';

/** All that the service knows. Tests may read and change it. */
export type World = {
  games: ReadonlyMap<number, Game>;
  accounts: Account[];
  /** Signed-in accounts by session id. */
  sessions: Map<string, Account>;
  /** While it lasts, the lists show what stood when it began. */
  lag: Lag | null;
  shortLists: ShortLists | null;
  lastId: number;
};

export function createWorld(gameCount: number): World {
  const games = createGames(gameCount);
  const accounts = createAccounts(games);
  const sessions = new Map<string, Account>();
  return { games, accounts, sessions, lag: null, shortLists: null, lastId: 50_000_000 };
}

/** User names are the same in capitals. */
export const findAccount = (world: World, username: string | undefined) =>
  world.accounts.find(each => each.username.toLowerCase() === username?.toLowerCase());

export const newId = (world: World) => ++world.lastId;

export const slug = (name: string) =>
  name
    .normalize('NFD')
    .replace(/[^\w\s-]/g, '')
    .trim()
    .replace(/\s+/g, '-')
    .toLowerCase();

export const gamePath = (game: Game) => `/${game.type}/${game.id}/${slug(game.name)}`;

export const imagePath = (game: Game, size: 'image' | 'thumbnail') => `/img/${size}/${game.id}.png`;
