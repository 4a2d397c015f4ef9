import { pointInTime } from '#/extensions/date_time';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import { EitherRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';

/**
 * The result of an upload. `FAILED`: BGG cannot be reached at the moment. `WAITS`: its lists have yet
 * to show what it was told before.
 */
export type Outcome = 'DONE' | 'REFUSED' | 'FAILED' | 'WAITS';

/** Holds the application's `bgg` once the user has heard that it signs nobody in: one word at each start is enough. */
const toldOfPassword = new WeakSet<Services['bgg']>();

/**
 * The one place that decides what an answer means for changes that BGG was told of. Those that it
 * refuses stay as they are here, the user hears of it once, and they are sent again much later; whatever
 * else went wrong is tried again soon.
 */
export async function settle(
  { bgg, repository, texts, tell }: Services,
  changes: readonly BggChange[],
  answer: EitherRef<unknown>,
  name: string,
): Promise<Outcome> {
  const ids = changes.map(({ id }) => id);
  if (!EitherRef.hasErrors(answer)) {
    await repository.bggChangesService.setDone(ids);
    return 'DONE';
  }
  const { error } = answer;
  switch (error.kind) {
    case 'REFUSED':
    case 'NOT_THERE': {
      const reason = error.kind === 'REFUSED' ? error.message : texts.text('not_on_bgg');
      await repository.bggChangesService.setRefused(ids, reason);
      const isKnown = changes.every(({ data }) => data.refusal === reason);
      if (!isKnown) tell(`${texts.replaceText('bgg_refuses_change', '%name%', name)} ${reason}`);
      return 'REFUSED';
    }
    case 'NO_LOGIN':
      if (!toldOfPassword.has(bgg)) tell(texts.text('bgg_no_login'));
      toldOfPassword.add(bgg);
      return 'FAILED';
    case 'NO_TOKEN':
    case 'TOO_MANY_REQUESTS':
    case 'PREPARING':
    case 'CHANGED':
    case 'NO_ANSWER':
    case 'UNREADABLE':
    case 'LOST':
      return 'FAILED';
  }
}

/** For work whose end the user waits for, who will hear then that BGG refuses something. */
export const tellingNobody = (services: Services): Services => ({ ...services, tell: () => {} });

/**
 * BGG also refuses to delete what is not there any more: nothing is left to do then. `name`: that of the
 * game. `addedDate`: when it came there, if that was lately.
 */
export async function settleDeletion(
  services: Services,
  change: BggChange,
  answer: EitherRef<unknown>,
  {
    name,
    addedDate,
    isThere,
  }: Readonly<{
    name: string;
    addedDate: string | null;
    isThere: () => Promise<boolean>;
  }>,
): Promise<Outcome> {
  const { kind } = answer.error ?? {};
  const isUnlisted = kind === 'REFUSED' && !(await isThere());
  if (isUnlisted && addedDate && mayStillShow(addedDate)) return 'WAITS';
  const isGone = kind === 'NOT_THERE' || isUnlisted;
  return settle(services, [change], isGone ? EitherRef.item(true) : answer, name);
}

/**
 * Whether BGG's lists may lack what it was sent then, though it has it. Sent again, it would be there
 * twice.
 */
export const mayStillShow = (time: string): boolean => time > pointInTime(MINUTES_TO_SHOW);

const MINUTES_TO_SHOW = 10;
