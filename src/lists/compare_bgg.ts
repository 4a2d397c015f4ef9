import { reload } from '#/lists/reload';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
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
  store.dispatch(LoadUpdateBGGAction({ loading: true, logged: false }));
  try {
    await reload(
      services,
      async () => {
        const username = fakeUser ?? (await signIn(services));
        return username === null ? {} : readComparison(services, username);
      },
      LoadUpdateBGGAction,
    );
  } finally {
    store.dispatch(LoadUpdateBGGAction({ loading: false }));
  }
}

export const clearInfoForUpdateBGG = ({ store }: Services): void => {
  store.dispatch(ClearUpdateBGGAction());
};

/** The name of the account, or null when BGG does not accept it. */
async function signIn(services: Services): Promise<string | null> {
  const user = getBGGUser(services);
  const answer = await services.bgg.login(user);
  return user && answer.item?.logged ? user.username : null;
}

async function readComparison(
  { bgg, repository }: Services,
  username: string,
): Promise<Comparison> {
  const items = await bgg.userCollection(username);
  const playsRef = await bgg.userAllPagesPlays(username);
  const plays = await repository.playsService.getAllPlays();
  return {
    logged: true,
    ...(EitherRef.hasErrors(items) ? {} : { items: items.item }),
    ...(EitherRef.hasErrors(playsRef) ? {} : { playsRef: playsRef.item }),
    games: await repository.gamesService.getGamesInBGG(),
    plays: plays.filter(({ bggPlayId }) => bggPlayId),
  };
}
