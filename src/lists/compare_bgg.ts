import { now } from '#/extensions/date_time';
import { latest } from '#/lists/latest';
import { GameState } from '#/models/game_state';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { getBGGUser } from '#/modules/bgg_user';
import { JobError, orFail } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { tableChanges } from '#/services/database/table_changes';
import {
  ClearUpdateBGGAction,
  LoadUpdateBGGAction,
  type UpdateBGGState,
  type WaitingChange,
} from '#/store/update_bgg';
import { leaveOutDeletedEntries } from '#/sync/collection_entries';
import { readCollection, readPlays } from '#/sync/read_remote';
import { signIn } from '#/sync/send_all';

type Comparison = Partial<UpdateBGGState>;

/**
 * Puts what BGG has of the user beside what the log has. To look at somebody else's entries, which
 * anybody may read, name the `fakeUser`.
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

/** Compares the user's own entries again unless that would bring nothing new. */
export async function keepInfoForUpdateBGG(services: Services): Promise<void> {
  const user = getBGGUser(services);
  const { compared } = services.store.getState().updateBGG;
  if (user && compared !== subjectOf(user.username)) await reloadInfoForUpdateBGG(services);
}

/** The log changes here, and BGG by itself: after ten minutes it is asked again. */
const subjectOf = (username: string | null): string =>
  [username, tableChanges.stateOf(['BoardGame', 'Plays', 'BggChange']), now().slice(0, 15)].join();

export const clearInfoForUpdateBGG = ({ store }: Services): void => {
  store.dispatch(ClearUpdateBGGAction());
};

/**
 * Only the reason without both of BGG's lists: beside an old or empty one, everything may look in
 * step. Like an import, it leaves out what was deleted here.
 */
async function compare(services: Services, fakeUser: string | null): Promise<Comparison> {
  const { repository } = services;
  try {
    const username = fakeUser ?? (await signIn(services)).username;
    const collection = orFail(await readCollection(services, username), 'bgg_no_collection');
    const log = orFail(await readPlays(services, username));
    const games = await repository.gamesService.getGames({ onlyVisible: false });
    const onBgg = new Set(games.filter(GameState.hasBggId).map(({ id }) => id));
    const plays = await repository.playsService.getAllPlays();
    return {
      logged: true,
      items: await leaveOutDeletedEntries(services, collection.items),
      playsRef: log.items,
      games: (await repository.gamesService.getGamesInBGG()).filter(
        ({ bggCollId }) => !collection.unlisted.has(bggCollId ?? 0),
      ),
      // Those that were never uploaded, too.
      plays: plays.filter(
        ({ gameId, bggPlayId }) => onBgg.has(gameId) && !log.unlisted.has(bggPlayId ?? 0),
      ),
      waiting: fakeUser ? [] : await getWaiting(services, username),
    };
  } catch (error) {
    if (error instanceof JobError) return { problem: error.text };
    throw error;
  }
}

async function getWaiting(
  { repository }: Services,
  username: string,
): Promise<readonly WaitingChange[]> {
  const { bggChangesService, gamesService, playsService } = repository;
  const changes = await bggChangesService.getUnsentChanges(username, { withRefused: true });
  const findGame = async ({ kind, entryId, data }: BggChange) => {
    if (kind === 'deletedGame') return data;
    if (kind === 'deletedPlay') return gamesService.getGameByBGGId(data?.gameId ?? 0);
    const play = kind === 'play' ? await playsService.getPlayById(entryId) : null;
    return gamesService.getGameById(play?.gameId ?? entryId);
  };
  const waiting: WaitingChange[] = [];
  for (const change of changes) {
    const refusal = change.data && 'refusal' in change.data ? change.data.refusal : null;
    // "" stands for what BGG was never asked to take.
    if (refusal === '') continue;
    waiting.push({ name: (await findGame(change))?.name ?? '', refusal: refusal ?? null });
  }
  return waiting;
}
