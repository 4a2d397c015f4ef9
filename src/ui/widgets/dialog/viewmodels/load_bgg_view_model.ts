import type { App } from '#/app/app';
import { collectionStatuses } from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { bggProblems, loadBGGCollection } from '#/modules/bgg_account';
import { getBGGUser } from '#/modules/bgg_user';
import type { AppState } from '#/store/app_state';
import { CollectionBGGState } from '#/store/collection_bgg';

export type LoadBGGStep = 'ACCOUNT' | 'PROBLEM' | 'LOADING' | 'PREPARING' | 'EMPTY' | 'FOUND';

function stepOf(state: CollectionBGGState): LoadBGGStep {
  const { loadBGGStatus: status, items } = state;
  const hasAccount = CollectionBGGState.getBGGUserData(state) !== null;
  // A mistyped password is corrected where it stands.
  if (status === 'USERNAME' || (bggProblems[status] && !hasAccount)) return 'ACCOUNT';
  // The import waits for what BGG still prepares.
  if (status === 'LOADING_ERROR_PREPARING') return 'PREPARING';
  if (bggProblems[status]) return 'PROBLEM';
  if (status === 'GAMES_LIST_EMPTY') return 'EMPTY';
  return items.length === 0 ? 'LOADING' : 'FOUND';
}

/** A game that the collection has twice is one game here. */
const countGames = (items: readonly ItemRef[]) => new Set(items.map(({ id }) => id)).size;

export const LoadBGGViewModel = {
  select: ({ collectionBGG }: AppState) => ({
    step: stepOf(collectionBGG),
    problem: bggProblems[collectionBGG.loadBGGStatus] ?? null,
    username: collectionBGG.username ?? '',
    countGames: countGames(collectionBGG.items),
    counters: collectionStatuses.map(status => ({
      status,
      count: countGames(collectionBGG.items.filter(item => item[status])),
    })),
  }),

  operations: (app: App) => ({
    /** With the account that is signed in, unless another one is given. */
    async loadCollection(user: BGGUserData | null = getBGGUser(app)) {
      if (user?.username && user.password) await loadBGGCollection(app, user);
    },
  }),
};
