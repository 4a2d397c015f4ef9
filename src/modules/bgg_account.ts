import type { TextKey } from '#/localizations/boardgame_localizations';
import type { LoadBGGStatus } from '#/models/enumerations';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { AgreedCountryServicesAction } from '#/store/ads';
import {
  BGGUserIdCollectionBGGAction,
  DisconnectedBGGAction,
  LoadBGGStatusCollectionBGGAction,
  LoadCollectionBGGAction,
  LoggedBGGAction,
  UsernameCollectionBGGAction,
} from '#/store/collection_bgg';
import { BGGConsentPreferencesAction } from '#/store/preferences';
import { together } from '#/store/together';
import { ClearUpdateBGGAction } from '#/store/update_bgg';
import { readRemoteCollection } from '#/sync/read_remote';
import { startSendingChanges } from '#/sync/start_sending';

/** The messages for failed steps. */
export const bggProblems: Readonly<Partial<Record<LoadBGGStatus, TextKey>>> = {
  LOADING_ERROR: 'bgg_no_answer',
  LOADING_ERROR_TOO_MANY_REQUEST: 'bgg_too_many_requests',
  LOADING_ERROR_LOGIN: 'bgg_no_login',
  LOADING_ERROR_TOKEN: 'bgg_no_token',
  LOADING_ERROR_PREPARING: 'bgg_prepares_collection',
};

const problemOf = ({ kind }: ErrorRef): LoadBGGStatus => problems[kind];

const problems: Readonly<Record<ErrorRef['kind'], LoadBGGStatus>> = {
  NO_LOGIN: 'LOADING_ERROR_LOGIN',
  NO_TOKEN: 'LOADING_ERROR_TOKEN',
  TOO_MANY_REQUESTS: 'LOADING_ERROR_TOO_MANY_REQUEST',
  PREPARING: 'LOADING_ERROR_PREPARING',
  REFUSED: 'LOADING_ERROR',
  NOT_THERE: 'LOADING_ERROR',
  CHANGED: 'LOADING_ERROR',
  NO_ANSWER: 'LOADING_ERROR',
  UNREADABLE: 'LOADING_ERROR',
  LOST: 'LOADING_ERROR',
};

/** Counts what the user did with the account: an answer to anything but the last comes too late. */
let lastAttempt = 0;

/** Starts afresh: with the account that is signed in, or by asking for one. */
export async function connectBGG(services: Services): Promise<void> {
  const { store } = services;
  lastAttempt += 1;
  const user = getBGGUser(services);
  store.dispatch(
    together(
      LoadCollectionBGGAction([]),
      LoadBGGStatusCollectionBGGAction(user ? 'LOADING' : 'USERNAME'),
    ),
  );
  if (user) await loadBGGCollection(services, user);
}

/** Signs in and looks up the user's collection. The state tells how far that is, and what failed. */
export async function loadBGGCollection(services: Services, user: BGGUserData): Promise<void> {
  const { store, bgg } = services;
  const attempt = ++lastAttempt;
  const show = (status: LoadBGGStatus) => store.dispatch(LoadBGGStatusCollectionBGGAction(status));

  const answer = await bgg.login(user);
  if (attempt !== lastAttempt) return;
  if (EitherRef.hasErrors(answer)) {
    if (answer.error.kind === 'NO_LOGIN') forgetAccount(services);
    show(problemOf(answer.error));
    return;
  }
  forgetAccount(services);
  store.dispatch(together(UsernameCollectionBGGAction(user), LoggedBGGAction(true)));
  void loadBGGUserId(services);
  // It may have been signed out in the middle of it.
  startSendingChanges(services);

  show('LOADING');
  const collection = await readRemoteCollection(services, user.username);
  if (attempt !== lastAttempt) return;
  if (EitherRef.hasErrors(collection)) show(problemOf(collection.error));
  else if (collection.item.items.length === 0) show('GAMES_LIST_EMPTY');
  else store.dispatch(LoadCollectionBGGAction(collection.item.items));
}

/** An answer that comes later signs nobody in. */
export function cancelSignIn(): void {
  lastAttempt += 1;
}

/** The next sign-in asks for consent again. */
export function logoutBGG(services: Services): void {
  cancelSignIn();
  forgetAccount(services);
  services.store.dispatch(
    together(BGGConsentPreferencesAction(false), AgreedCountryServicesAction([])),
  );
}

/** Also drops the comparison with BGG, as the next account may be another one. */
function forgetAccount(services: Services): void {
  services.store.dispatch(
    together(DisconnectedBGGAction(), LoggedBGGAction(false), ClearUpdateBGGAction()),
  );
}

/** BGG wants the number of the account for fan marks. Without it everything else works. */
export async function loadBGGUserId(services: Services): Promise<void> {
  const { store, bgg } = services;
  const user = getBGGUser(services);
  if (!user || store.getState().collectionBGG.bggUserId !== null) return;
  const answer = await bgg.getProfile(user);
  // The account may have changed meanwhile.
  if (EitherRef.hasErrors(answer) || getBGGUser(services)?.username !== user.username) return;
  store.dispatch(BGGUserIdCollectionBGGAction(answer.item.userid));
}
