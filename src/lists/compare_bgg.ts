import { now } from '#/extensions/date_time';
import { reload } from '#/lists/reload';
import { GameState } from '#/models/game_state';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { tableChanges } from '#/services/database/table_changes';
import { ClearUpdateBGGAction, LoadUpdateBGGAction, type UpdateBGGState } from '#/store/update_bgg';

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
  store.dispatch(LoadUpdateBGGAction({ loading: true, logged: false, compared }));
  try {
    await reload(
      services,
      async () => {
        const username = fakeUser ?? (await signIn(services));
        return (username !== null && (await readComparison(services, username))) || {};
      },
      LoadUpdateBGGAction,
    );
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

/** The name of the account, or null when BGG does not accept it. */
async function signIn(services: Services): Promise<string | null> {
  const user = getBGGUser(services);
  const answer = await services.bgg.login(user);
  return user && answer.item?.logged ? user.username : null;
}

/** null without both of BGG's lists: beside an old or empty one, everything may look in step. */
async function readComparison(
  { bgg, repository }: Services,
  username: string,
): Promise<Comparison | null> {
  const items = await bgg.userCollection(username);
  const playsRef = await bgg.userAllPagesPlays(username);
  if (EitherRef.hasErrors(items) || EitherRef.hasErrors(playsRef)) return null;
  const games = await repository.gamesService.getGames({ onlyVisible: false });
  const onBgg = new Set(games.filter(GameState.hasBggId).map(({ id }) => id));
  const plays = await repository.playsService.getAllPlays();
  return {
    logged: true,
    items: items.item,
    playsRef: playsRef.item,
    games: await repository.gamesService.getGamesInBGG(),
    // Those that were never uploaded, too.
    plays: plays.filter(({ gameId }) => onBgg.has(gameId)),
  };
}
