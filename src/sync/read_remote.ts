import type { OnPage } from '#/bggapi/all_plays';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { ItemRef } from '#/models/item_ref';
import type { PlayTexts } from '#/models/play_texts';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import type { Counted } from '#/models/responses/counted';
import { EitherRef } from '#/models/responses/either_ref';
import { isSameUser } from '#/models/same_user';
import type { Services } from '#/modules/services';
import {
  findFirstOwner,
  findFormerName,
  idOnBgg,
  type RowOnBgg,
  readOwners,
} from '#/sync/accounts';

/**
 * BGG may answer with a part of a list, or with an empty one, and call it a success. So a list that lacks
 * something is asked for again, and what is missing counts as gone only when two answers in a row lack
 * the same. Whatever is deleted, hidden, added or asked because BGG does not have something reads BGG here.
 */

const TRIES = 5;
const PAUSE = 1000;

/** A list of the user on BGG. */
export type Remote<Item> = Readonly<{
  items: readonly Item[];
  /** How many more BGG counts than it lists, which it may do for good. */
  countUnlisted: number;
  /** Ids that the log knows from this account, and that are among those: they are not gone. */
  unlisted: ReadonlySet<number>;
  /** Ids that the log knows from this account, and that have left BGG. */
  gone: ReadonlySet<number>;
  /** The account of what an older version has imported or sent, for `readOwners`. */
  firstOwner: string;
}>;

export async function readRemoteCollection(
  services: Services,
  username: string,
  ask = () => services.bgg.countedCollection(username),
): Promise<EitherRef<Remote<ItemRef>>> {
  const games = await services.repository.gamesService.getGames();
  return readWhole(services, username, 'entry', games, ({ collid }) => collid, ask);
}

/** The entries of one game. An answer without the known one, or without any, may be short. */
export const readRemoteEntries = (
  services: Services,
  { username }: BGGUserData,
  bggId: number,
  collId: number | null,
): Promise<EitherRef<readonly ItemRef[]>> =>
  askUntilSure(
    services,
    () => services.bgg.userEntries(username, bggId),
    items => (items.some(({ collid }) => collid === (collId || collid)) ? null : 'entry'),
  );

export async function readRemotePlays(
  services: Services,
  username: string,
  onPage?: OnPage,
): Promise<EitherRef<Remote<PlayRef>>> {
  const plays = await services.repository.playsService.getAllPlays();
  const ask = () => services.bgg.userAllPagesPlays(username, onPage);
  return readWhole(services, username, 'play', plays, ({ id }) => id ?? 0, ask);
}

/** One play as BGG has it by now. */
export async function readRemotePlay(
  services: Services,
  username: string,
  gameId: number | null,
  bggPlayId: number | null,
): Promise<EitherRef<PlayTexts>> {
  const find = async (plays: readonly PlayRef[]) => plays.find(({ id }) => id === bggPlayId);
  const answer = await findRemotePlay(services, username, gameId, find);
  if (EitherRef.hasErrors(answer)) return answer;
  return answer.item ? EitherRef.item(answer.item.texts) : EitherRef.error({ kind: 'NOT_THERE' });
}

/** Goes through the user's plays of one game, the newest first, until `find` gives something. */
export const findRemotePlay = <T>(
  services: Services,
  username: string,
  gameId: number | null,
  find: (plays: readonly PlayRef[]) => Promise<T | undefined>,
): Promise<EitherRef<T | undefined>> => {
  const look = async () => {
    for (let page = 1; ; page++) {
      const answer = await services.bgg.userPlaysOfGame(username, gameId, page);
      if (EitherRef.hasErrors(answer)) return answer;
      const { plays } = answer.item;
      const found = await find(plays);
      if (found !== undefined || plays.length === 0) return EitherRef.item(found);
    }
  };
  return askUntilSure(services, look, found => (found ? null : 'the play'));
};

async function readWhole<Item>(
  services: Services,
  username: string,
  kind: 'play' | 'entry',
  rows: readonly RowOnBgg[],
  idOf: (item: Item) => number,
  ask: () => Promise<EitherRef<Counted<Item>>>,
): Promise<EitherRef<Remote<Item>>> {
  const ownerOf = await readOwners(services.repository, kind);
  // What this account has there as far as the log knows, and whether BGG may not list it yet.
  const linked = new Map(
    rows.flatMap(row => {
      const { username: owner, isNew } = ownerOf(row);
      const id = isSameUser(owner, username) && idOnBgg(row);
      return id ? [[id, isNew]] : [];
    }),
  );
  const missingIn = ({ items }: Counted<Item>): readonly number[] => {
    const listed = new Set(items.map(idOf));
    // BGG numbers what it gets: a list with a later one does not lag behind.
    const latest = items.reduce((last, item) => Math.max(last, idOf(item)), 0);
    return [...linked].flatMap(([id, isNew]) =>
      listed.has(id) || (isNew && id > latest) ? [] : id,
    );
  };
  const answer = await askUntilSure(services, ask, counted => {
    const isWhole = counted.items.length > 0 && counted.total <= counted.items.length;
    const missing = missingIn(counted);
    return isWhole && missing.length === 0 ? null : missing.join();
  });
  if (EitherRef.hasErrors(answer)) return answer;
  const { items, total } = answer.item;
  const countUnlisted = Math.max(0, total - items.length);
  const missing = new Set(missingIn(answer.item));
  const [unlisted, gone] =
    missing.size <= countUnlisted ? [missing, new Set<number>()] : [new Set<number>(), missing];
  const listed = new Set(items.map(idOf));
  const { repository } = services;
  const { bggChangesService } = repository;
  const firstOwner = await findFirstOwner(repository, username, rows, listed);
  await bggChangesService.correctOwner(kind, username, firstOwner);
  const formerName = await findFormerName(repository, kind, username, rows, listed);
  if (formerName) await bggChangesService.renameAccount(formerName, username);
  return EitherRef.item({ items, countUnlisted, unlisted, gone, firstOwner });
}

/**
 * Asks again until BGG's answer lacks nothing, or the same as the one before. `lacking` tells what an answer
 * lacks; null: nothing.
 */
export async function askUntilSure<T>(
  { bgg }: Services,
  ask: () => Promise<EitherRef<T>>,
  lacking: (answer: T) => string | null,
): Promise<EitherRef<T>> {
  let before: string | null = null;
  for (let tries = 1; ; tries++) {
    const answer = await ask();
    if (EitherRef.hasErrors(answer)) {
      if (answer.error.kind !== 'CHANGED' || tries === TRIES) return answer;
    } else {
      const lacks = lacking(answer.item);
      if (lacks === null || lacks === before) return answer;
      if (tries === TRIES) return EitherRef.error({ kind: 'CHANGED' });
      before = lacks;
    }
    await bgg.pause(PAUSE);
  }
}
