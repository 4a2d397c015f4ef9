import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { getBGGUser } from '#/modules/bgg_user';
import { JobError, orFail } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { type Outcome, tellingNobody } from '#/sync/settle';
import { uploadPlay } from '#/sync/upload_play';

/** So many failures in a row are no accident: what follows would be sent in vain. */
const TOO_MANY_FAILURES = 5;

/** The user, whom BGG has just signed in: with an old password, nothing of what follows would arrive. */
export async function signIn(services: Services): Promise<BGGUserData> {
  const user = getBGGUser(services);
  if (!user) throw new JobError('bgg_no_login', null);
  orFail(await services.bgg.login(user));
  return user;
}

/**
 * Sends one item after the other, and returns those that BGG took. After a refusal, the others are still
 * sent.
 */
export async function sendAll<Item>(
  { progress, texts }: Services,
  title: TextKey,
  items: readonly Item[],
  nameOf: (item: Item) => string,
  send: (item: Item) => Promise<Outcome>,
): Promise<readonly Item[]> {
  const sent: Item[] = [];
  let failures = 0;
  for (const [index, item] of items.entries()) {
    progress.changeMessages(texts.text(title), {
      subtitle: nameOf(item),
      itemsDownloaded: index + 1,
      itemsForDownloading: items.length,
    });
    const outcome = await send(item);
    if (outcome === 'DONE') sent.push(item);
    failures = outcome === 'FAILED' ? failures + 1 : 0;
    if (failures === TOO_MANY_FAILURES) throw new JobError('bgg_no_answer', `${title}: ${index}`);
  }
  return sent;
}

/** Tells whether BGG took them all. */
export async function sendPlays(services: Services, ids: readonly number[]): Promise<boolean> {
  const send = (id: number) => uploadPlay(tellingNobody(services), id);
  const sent = await sendAll(services, 'uploading_plays', ids, () => '', send);
  return sent.length === ids.length;
}
