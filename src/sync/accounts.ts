import type { PlayState } from '#/models/play_state';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { isSameUser } from '#/models/same_user';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';

/**
 * Everything that BGG has belongs to the account in which it is there, whoever is signed in. It is noted with
 * what BGG says of it.
 */

/** The account that gets what is new here. While nobody is signed in, that is the one of the last import. */
export const accountOf = async (
  services: Services,
  { bggNotesService }: RepositoryService,
): Promise<string | null> =>
  getBGGUser(services)?.username ?? (await bggNotesService.getNote('import'))?.username ?? null;

/** The account of a play or an entry of which nothing was noted: an older version has imported or sent it. */
export const ownerOf = async (
  services: Services,
  tx: RepositoryService,
  { bggPlayId }: Pick<PlayState, 'bggPlayId'>,
): Promise<string | null> => (bggPlayId ? await firstOwner(tx) : null) ?? accountOf(services, tx);

async function firstOwner({ bggNotesService }: RepositoryService): Promise<string | null> {
  const lastImport = await bggNotesService.getNote('import');
  return lastImport?.data.owner ?? lastImport?.username ?? null;
}

export type RowOnBgg = Readonly<{
  id: number;
  bggPlayId?: number | null;
  bggCollId?: number | null;
}>;

/** Tells in which account a play, or the entry of a game, is or shall be, and when BGG got it there. */
export async function readOwners(tx: RepositoryService, kind: 'play' | 'entry') {
  const noted = await tx.bggChangesService.getOwners(kind);
  const first = await firstOwner(tx);
  return ({ id, bggPlayId, bggCollId }: RowOnBgg) => {
    const isThere = Boolean(bggPlayId ?? bggCollId);
    const { username = null, addedDate = '' } = noted.get(id) ?? {};
    return {
      username: username ?? (isThere ? first : null),
      addedDate: isThere ? addedDate : '',
    };
  };
}

/** Whether this account may send the change. */
export const isFor = (
  username: string | null | undefined,
  change: Pick<BggChange, 'username'>,
): boolean => change.username === null || isSameUser(change.username, username);

/** null when the user goes back without an answer. */
export type AskYesOrNo = (question: string) => Promise<boolean | null>;

/**
 * Whoever has said before the first import which player they are would come a second time with it,
 * under the user name of BGG. So the two are joined first, if they are the same. Gives false when
 * nobody has answered.
 */
export async function joinOwner(
  { texts, store, repository }: Services,
  ask: AskYesOrNo,
): Promise<boolean> {
  const { playersService, bggNotesService } = repository;
  const { username } = store.getState().collectionBGG;
  const me = await playersService.getPlayerMe();
  if (!username || !me || me.bggUsername) return true;
  const players = await playersService.getPlayers();
  if (players.some(({ bggUsername }) => isSameUser(bggUsername, username))) return true;
  // An earlier import, also one that was broken off, had its answer.
  const earlier = await bggNotesService.getNote('import');
  if (isSameUser(earlier?.username, username)) return true;
  const isMe = await ask(
    texts.replaceSomeText('is_me_on_bgg', { '%player%': me.name, '%user%': username }),
  );
  if (isMe) await playersService.updatePlayer({ ...me, bggUsername: username });
  return isMe !== null;
}

export type Confirm = (question: string) => Promise<boolean>;

/** What somebody else's account has comes to this log only if the user wants that. */
export async function mayMixAccounts(
  { texts, store, repository }: Services,
  confirm: Confirm,
): Promise<boolean> {
  const { username } = store.getState().collectionBGG;
  const owner = (await repository.bggNotesService.getNote('import'))?.username;
  if (!owner || !username || isSameUser(owner, username)) return true;
  const names = { '%owner%': owner, '%user%': username };
  return confirm(texts.replaceSomeText('download_bgg_other_user', names));
}
