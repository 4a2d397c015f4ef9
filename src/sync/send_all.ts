import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { getBGGUser } from '#/modules/bgg_user';
import { JobError, orFail } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { sendChange, sendEach } from '#/sync/send_changes';
import type { Outcome } from '#/sync/settle';

/** The user, whom BGG has just signed in: with an old password, nothing of what follows would arrive. */
export async function signIn(services: Services, login = services.bgg.login): Promise<BGGUserData> {
  const user = getBGGUser(services);
  if (!user) throw new JobError('bgg_no_login', null);
  orFail(await login(user));
  return user;
}

/** For a job that the user follows. `failUnlessDone` tells the user at its end what BGG did not take. */
export async function sendAll(
  job: Services,
  title: TextKey,
  changes: readonly BggChange[],
  send = sendChange,
): Promise<ReadonlySet<Outcome>> {
  const { progress, repository, texts } = job;
  const quiet = { ...job, tell: () => {} };
  return sendEach(changes, async (change, index) => {
    const isGame = change.kind === 'entry';
    const game = isGame ? await repository.gamesService.getGameByBGGId(change.entryId) : null;
    progress.changeMessages(texts.text(title), {
      subtitle: game?.name ?? '',
      itemsDownloaded: index + 1,
      itemsForDownloading: changes.length,
    });
    return send(quiet, change);
  });
}

export function failUnlessDone(outcomes: Iterable<Outcome>): void {
  const others = [...outcomes].filter(outcome => outcome !== 'DONE');
  if (others.includes('FAILED')) throw new JobError('bgg_no_answer', null);
  if (others.length > 0) throw new JobError('bgg_refused_some', null);
}
