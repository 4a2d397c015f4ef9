import { pointInTime } from '#/extensions/date_time';
import type { BggChange, BggChangeKind } from '#/models/repository/bgg_change_repository';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { isFor } from '#/sync/accounts';

/**
 * The result of an upload. `FAILED`: BGG cannot be reached at the moment. `WAITS`: its lists have yet
 * to show what it was told before.
 */
export type Outcome = 'DONE' | 'REFUSED' | 'FAILED' | 'WAITS';

/** In place of BGG's answer, when nothing had to be sent. */
export const nothingSent = EitherRef.item(null);

/** Sends a change, if there is one that the signed-in account may send. */
export async function sendNoted<Kind extends BggChangeKind>(
  services: Services,
  kind: Kind,
  id: number,
  send: (change: BggChange<Kind>, user: BGGUserData) => Promise<Outcome>,
): Promise<Outcome> {
  const change = await services.repository.bggChangesService.getChange(kind, id);
  if (!change || change.doneDate) return 'DONE';
  const user = getBGGUser(services);
  if (!user) return 'FAILED';
  return isFor(user.username, change) ? send(change, user) : 'WAITS';
}

/**
 * Holds the application's `bgg` after the user was told that the sign-in failed. Once after each start is
 * enough.
 */
const toldOfPassword = new WeakSet<Services['bgg']>();

/**
 * Decides what BGG's answer means for the change that was sent. A refused change stays as it is here: the
 * user is told once, and it is sent again much later. After any other failure, it is sent again soon.
 */
export async function settle(
  { bgg, repository, texts, tell }: Services,
  { id, data }: BggChange,
  { error }: EitherRef<unknown>,
  name: string,
): Promise<Outcome> {
  if (!error) {
    await repository.bggChangesService.setDone(id);
    return 'DONE';
  }
  if (error.kind === 'NO_LOGIN') {
    if (!toldOfPassword.has(bgg)) tell(texts.text('bgg_no_login'));
    toldOfPassword.add(bgg);
  }
  if (error.kind !== 'REFUSED' && error.kind !== 'NOT_THERE') return 'FAILED';
  const reason = error.kind === 'REFUSED' ? error.message : texts.text('not_on_bgg');
  await repository.bggChangesService.setRefused(id, reason);
  if (data.refusal !== reason) {
    tell(`${texts.replaceText('bgg_refuses_change', '%name%', name)} ${reason}`);
  }
  return 'REFUSED';
}

/** BGG also refuses to delete what is not there any more: nothing is left to do then. `name`: that of the game. */
export async function settleDeletion(
  services: Services,
  change: BggChange<'deletedPlay' | 'entry'>,
  answer: EitherRef<unknown>,
  name: string,
  isThere: () => Promise<boolean>,
): Promise<Outcome> {
  const { kind } = answer.error ?? {};
  const isUnlisted = kind === 'REFUSED' && !(await isThere());
  if (isUnlisted && mayBeUnlisted(change.data.addedDate)) return 'WAITS';
  const isGone = kind === 'NOT_THERE' || isUnlisted;
  return settle(services, change, isGone ? nothingSent : answer, name);
}

/**
 * Whether BGG's lists may lack what it was sent then, though it has it. Sent again, it would be there
 * twice.
 */
export const mayBeUnlisted = (time = ''): boolean => time > pointInTime(MINUTES_TO_SHOW);

const MINUTES_TO_SHOW = 10;
