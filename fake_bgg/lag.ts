import type { Account } from './accounts';
import type { World } from './world';

type Lists = Pick<Account, 'collection' | 'plays'>;

export type Lag = {
  /** How many more lists are old ones. */
  answers: number;
  readonly lists: ReadonlyMap<string, Lists>;
};

/** The service answers lists from a cache, so that a change may show only minutes later. */
export function startLag(world: World, answers: number): void {
  const lists = world.accounts.map(
    ({ username, collection, plays }) =>
      [username, structuredClone({ collection, plays })] as const,
  );
  world.lag = { answers, lists: new Map(lists) };
}

export function listsOf({ lag }: World, account: Account): Lists {
  if (!lag || lag.answers <= 0) return account;
  lag.answers--;
  return lag.lists.get(account.username) ?? account;
}
