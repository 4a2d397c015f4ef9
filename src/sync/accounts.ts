import { pointInTime } from '#/extensions/date_time';
import { groupBy } from '#/extensions/list';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { isSameUser, userKey } from '#/models/same_user';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { MINUTES_TO_DISTRUST_BGG } from '#/services/repositories/repository_bgg_changes_service';
import type { RepositoryService } from '#/services/repositories/repository_service';

/**
 * Each play and entry on BGG belongs to one account. Changes to it are sent to that account only, even if
 * another one is signed in here. The account stands in the row of `BggChange`.
 */

/** The account that gets what is new here. While nobody is signed in, that is the one of the last import. */
export const accountOf = async (
  services: Services,
  { bggNotesService }: RepositoryService,
): Promise<string | null> =>
  getBGGUser(services)?.username ?? (await bggNotesService.getImport())?.username ?? null;

/** The account of a play or an entry of which nothing was noted: an older version has imported or sent it. */
export const ownerOf = async (
  services: Services,
  tx: RepositoryService,
  row: Omit<RowOnBgg, 'id'>,
): Promise<string | null> =>
  (idOnBgg(row) ? await firstOwner(tx) : null) ?? accountOf(services, tx);

const firstOwner = async ({ bggNotesService }: RepositoryService): Promise<string | null> =>
  (await bggNotesService.getImport())?.data.owner ?? null;

export type RowOnBgg = Readonly<{ id: number }> &
  Partial<Readonly<Record<'bggId' | 'bggPlayId' | 'bggCollId', number | null>>>;

export const idOnBgg = ({ bggPlayId, bggCollId }: Omit<RowOnBgg, 'id'>) =>
  bggPlayId || bggCollId || null;

/**
 * The account in which the log's plays or entries are, of which an older version noted nothing. They are numbered for
 * all accounts together, so one that `username` has `listed` tells it. '' stands for an account that nobody has named.
 */
export async function findFirstOwner(
  tx: RepositoryService,
  username: string,
  rows: readonly RowOnBgg[],
  listed: ReadonlySet<number>,
): Promise<string> {
  const ids = rows.flatMap(row => idOnBgg(row) ?? []);
  const isTheirs = ids.length === 0 || ids.some(id => listed.has(id));
  return (await firstOwner(tx)) ?? (isTheirs ? username : '');
}

/** If `username` has `listed` most of what the log knows from another account, that one got a new name on BGG. */
export async function findFormerName(
  tx: RepositoryService,
  kind: 'play' | 'entry',
  username: string,
  rows: readonly RowOnBgg[],
  listed: ReadonlySet<number>,
): Promise<string | null> {
  const noted = await tx.bggChangesService.getOwners(kind);
  const linked = rows.filter(idOnBgg);
  const byOwner = groupBy(linked, row => userKey(noted.get(keyOf(kind, row))?.username));
  for (const [owner, those] of byOwner) {
    const found = those.filter(row => listed.has(idOnBgg(row) ?? 0));
    if (owner && !isSameUser(owner, username) && found.length > those.length / 2) return owner;
  }
  return null;
}

const keyOf = (kind: 'play' | 'entry', { id, bggId }: RowOnBgg): number =>
  kind === 'play' ? id : (bggId ?? 0);

/**
 * Tells in which account a play, or the entry of a game, is or shall be, when BGG got it there, and whether BGG's lists
 * may still lack it. `first`: the account of those of which nothing was noted.
 */
export async function readOwners(
  tx: RepositoryService,
  kind: 'play' | 'entry',
  first: string | null = null,
) {
  const noted = await tx.bggChangesService.getOwners(kind);
  const unnoted = first ?? (await firstOwner(tx));
  const hourAgo = pointInTime(MINUTES_TO_DISTRUST_BGG);
  return (row: RowOnBgg) => {
    const owner = noted.get(keyOf(kind, row));
    const addedDate = owner?.addedDate ?? '';
    const username = owner?.username ?? (idOnBgg(row) ? unnoted : null);
    return { username, addedDate, isNew: addedDate > hourAgo };
  };
}

/** Whether this account may send the change. */
export const isFor = (
  username: string | null | undefined,
  change: Pick<BggChange, 'username'>,
): boolean => change.username === null || isSameUser(change.username, username);

/**
 * For the user: who has to sign in before BGG gets a play; null if nobody has to. It may be the user themselves, if the
 * device has lost their password.
 */
export const describeOtherAccount = (
  services: Services,
  change: Pick<BggChange, 'username'>,
): string | null =>
  isFor(getBGGUser(services)?.username, change)
    ? null
    : services.texts.replaceText('play_for_other_account', '%user%', change.username ?? '');

/** null when the user goes back without an answer. */
export type AskYesOrNo = (question: string) => Promise<boolean | null>;

/**
 * If the user has chosen their own player before the first import, the import would add them a second time
 * under their BGG user name. So the two are joined first, if they are the same person. Gives false when the
 * user has not answered.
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
  const earlier = await bggNotesService.getImport();
  if (isSameUser(earlier?.username, username)) return true;
  const isMe = await ask(
    texts.replaceSomeText('is_me_on_bgg', { '%player%': me.name, '%user%': username }),
  );
  if (isMe) await playersService.updatePlayer({ ...me, bggUsername: username });
  return isMe !== null;
}

export type Confirm = (question: string) => Promise<boolean>;

/** Asks before an import adds another account's games and plays to this log. */
export async function mayMixAccounts(
  { texts, store, repository }: Services,
  confirm: Confirm,
): Promise<boolean> {
  const { username } = store.getState().collectionBGG;
  const owner = (await repository.bggNotesService.getImport())?.username;
  if (!owner || !username || isSameUser(owner, username)) return true;
  const names = { '%owner%': owner, '%user%': username };
  return confirm(texts.replaceSomeText('download_bgg_other_user', names));
}
