import { getQuantityPlays } from '#/extensions/list';
import { latest } from '#/lists/latest';
import { GameState } from '#/models/game_state';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { isSameUser } from '#/models/same_user';
import { getBGGUser } from '#/modules/bgg_user';
import { JobError, orFail } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { tableChanges } from '#/services/database/table_changes';
import {
  ClearUpdateBGGAction,
  LoadUpdateBGGAction,
  UpdateBGGState,
  type WaitingChange,
} from '#/store/update_bgg';
import { isFor, readOwners } from '#/sync/accounts';
import { findGameConflicts, findPlayConflicts } from '#/sync/conflicts';
import { leaveOutDeletedEntries } from '#/sync/entries';
import { readRemoteCollection, readRemotePlays } from '#/sync/read_remote';
import { signIn } from '#/sync/send_all';
import { countUnknown } from '#/sync/unknown_games';

type Comparison = Partial<UpdateBGGState>;

/**
 * Compares BGG's lists of the user with the log. `fakeUser` names another user, whose public lists are
 * compared instead.
 */
export async function reloadInfoForUpdateBGG(
  services: Services,
  { fakeUser = null }: { fakeUser?: string | null } = {},
): Promise<void> {
  const { store } = services;
  const compared = subjectOf(fakeUser ?? getBGGUser(services)?.username ?? null);
  store.dispatch(LoadUpdateBGGAction({ loading: true, logged: false, problem: null, compared }));
  const show = latest(store);
  try {
    show(LoadUpdateBGGAction(await compare(services, fakeUser)));
  } finally {
    store.dispatch(LoadUpdateBGGAction({ loading: false }));
  }
}

/** Compares the user's own entries again when something has changed here since. */
export async function keepInfoForUpdateBGG(services: Services): Promise<void> {
  const user = getBGGUser(services);
  const { compared } = services.store.getState().updateBGG;
  if (user && compared !== subjectOf(user.username)) await reloadInfoForUpdateBGG(services);
}

const subjectOf = (username: string | null): string =>
  [username, tableChanges.stateOf(['BoardGame', 'Plays', 'BggChange'])].join();

export const clearInfoForUpdateBGG = ({ store }: Services): void => {
  store.dispatch(ClearUpdateBGGAction());
};

/**
 * Without both of BGG's lists there is only a message, as an old or empty list might seem to match. Like an
 * import, the comparison leaves out deleted games and plays.
 */
async function compare(services: Services, fakeUser: string | null): Promise<Comparison> {
  const { repository } = services;
  try {
    // Pages compare by themselves, and BGG locks out users who sign in too often: the session is used again.
    const username = fakeUser ?? (await signIn(services, services.bgg.stayLoggedIn)).username;
    const [collectionThere, logThere] = await Promise.all([
      readRemoteCollection(services, username),
      readRemotePlays(services, username),
    ]);
    const collection = orFail(collectionThere, 'bgg_no_collection');
    const log = orFail(logThere);
    const rows = await repository.gamesService.getGames({ onlyVisible: false });
    const isKnown = new Map(rows.map(game => [game.id, GameState.hasBggId(game)]));
    const all = await repository.playsService.getAllPlays();
    const ownerOf = await readOwners(repository, 'play', log.firstOwner);
    const entryOwnerOf = await readOwners(repository, 'entry', collection.firstOwner);
    // Beside somebody else's lists, all of the log counts.
    const isOwn = (account: Readonly<{ username: string | null }>) =>
      fakeUser !== null || isFor(username, account);
    const items = await leaveOutDeletedEntries(services, collection.items);
    const games = (await repository.gamesService.getGamesInBGG()).filter(
      game => !collection.unlisted.has(game.bggCollId ?? 0) && isOwn(entryOwnerOf(game)),
    );
    // Also plays that were never uploaded.
    const plays = all.filter(
      play =>
        isKnown.get(play.gameId) && !log.unlisted.has(play.bggPlayId ?? 0) && isOwn(ownerOf(play)),
    );
    const comparison = {
      logged: true,
      items,
      games,
      playsRef: log.items,
      plays,
      here: {
        games: rows.filter(({ visible }) => visible).length,
        plays: getQuantityPlays(all),
      },
      unknown: countUnknown(rows, all),
    };
    if (fakeUser) return { ...comparison, conflicts: [], waiting: [] };
    const conflicts = [
      ...(await findGameConflicts(repository, games, items)),
      ...(await findPlayConflicts(repository, plays, log.items)),
    ];
    const waiting = await getWaiting(services, username, { ...comparison, conflicts }, rows, all);
    return { ...comparison, conflicts, waiting };
  } catch (error) {
    if (error instanceof JobError) return { problem: error.text };
    throw error;
  }
}

type Lists = Pick<UpdateBGGState, 'items' | 'playsRef' | 'games' | 'plays' | 'conflicts'>;

/**
 * Changes that BGG's lists do not show yet: they wait to be sent, were refused, or were sent within the hour,
 * as the lists lag behind.
 */
async function getWaiting(
  { repository }: Services,
  username: string,
  lists: Lists,
  games: Lists['games'],
  plays: Lists['plays'],
): Promise<readonly WaitingChange[]> {
  const playOf = new Map(plays.map(play => [play.id, play]));
  const findGame = ({ kind, entryId, data }: BggChange) => {
    if (kind === 'play') return games.find(({ id }) => id === playOf.get(entryId)?.gameId);
    return games.find(({ bggId }) => bggId === (kind === 'entry' ? entryId : data.gameId));
  };
  const differences = findDifferences(lists);
  const changes = await repository.bggChangesService.getRecentChanges();
  return changes.flatMap(change => {
    const { entryId: id, data, doneDate } = change;
    const kind = change.kind === 'entry' ? 'game' : change.kind;
    // Of some plays nobody knows which side is newer, until an import asks the user.
    const isOpen = change.kind === 'play' && change.data.isAssumed;
    if (isOpen || change.username === '') return [];
    if (doneDate && !differences.has(`${kind} ${id}`)) return [];
    const deletedName = change.kind === 'entry' ? change.data.deletion?.name : null;
    const name = findGame(change)?.name ?? deletedName ?? '';
    const account = isSameUser(change.username ?? username, username) ? null : change.username;
    const refusal = (data.refusedDate && data.refusal) || null;
    return { kind, id, name, refusal, account, isTaken: doneDate !== null };
  });
}

/** The games and plays of which BGG may show an earlier state, by kind and id as `WaitingChange` has them. */
function findDifferences(lists: Lists): ReadonlySet<string> {
  const comparison = { ...UpdateBGGState.init(), ...lists };
  return new Set([
    ...UpdateBGGState.getPlaysOnlyInLocal(comparison).map(({ id }) => `play ${id}`),
    ...UpdateBGGState.getPlaysOnlyInBGG(comparison).map(({ id }) => `deletedPlay ${id}`),
    ...UpdateBGGState.getGamesOnlyInLocal(comparison).map(({ bggId }) => `game ${bggId}`),
    ...lists.conflicts.flatMap(({ kind, id, isBehind }) => (isBehind ? `${kind} ${id}` : [])),
  ]);
}
