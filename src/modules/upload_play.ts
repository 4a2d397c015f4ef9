import { BggFailure } from '#/bggapi/bgg_failure';
import { inTurn } from '#/extensions/in_turn';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import type { BGGPlayResponse } from '#/models/responses/bgg_play_response';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import { readPlay } from '#/modules/read_plays';
import { getRecentEdits, noteEdit, noteEditAsSent, sendMissedEdits } from '#/modules/recent_edits';
import type { Services } from '#/modules/services';
import { findOnBgg, isUnanswered, noteAsAnswered, noteAsSent } from '#/modules/unanswered_plays';
import { LogsModule } from '#/platform/logs_module';
import { UpdateCurrentPlayAction } from '#/store/current_play';

type Answer = EitherRef<BGGPlayResponse>;

/**
 * Brings a play on BGG in line with the log, if the user has an account there. Nobody waits for it,
 * as a slow connection must not hold up the people at the table. What fails is made good by the
 * next edit, which sends the whole play, or by the next import.
 */
export function startUpload(services: Services, id: number): void {
  // Of several quick edits, only the last has to go out.
  inTurn(nameOf(id), async isLast => {
    if (isLast()) await upload(services, id);
  }).catch(LogsModule.logErrorToDataBase);
}

/**
 * The same at the user's wish, who is told whether BGG has the play as it is here. A play that was
 * deleted on BGG is added there again.
 */
export const uploadAgain = (services: Services, id: number): Promise<boolean> =>
  inTurn(nameOf(id), () => upload(services, id, { addAgain: true })).catch(error => {
    LogsModule.logErrorToDataBase(error);
    return false;
  });

/** Those that were logged or edited without a connection. */
export const sendMissedPlays = (services: Services): Promise<void> =>
  sendMissedEdits(services, 'plays', id => inTurn(nameOf(id), () => upload(services, id)));

/** After a play was deleted here. `bggPlayId` is what its row said. */
export function startDeletion(services: Services, id: number, bggPlayId: number | null): void {
  const user = getBGGUser(services);
  if (!user) return;
  // At once: an upload that is under way may take longer than the page stays open.
  if (bggPlayId) noteEdit(services, 'deletedPlays', bggPlayId).catch(LogsModule.logErrorToDataBase);
  inTurn(nameOf(id), async () => {
    const idOnBgg = bggPlayId || (await findOnBgg(services, user.username, id));
    if (idOnBgg) await deleteOnBgg(services, user, idOnBgg);
    await noteAsAnswered(services, id);
  }).catch(LogsModule.logErrorToDataBase);
}

/** What fails is made good by the next import, which would else bring the play back. */
async function deleteOnBgg(services: Services, user: BGGUserData, bggPlayId: number) {
  await noteEdit(services, 'deletedPlays', bggPlayId);
  const answer = await services.bgg.deletePlay(user, bggPlayId);
  if (!EitherRef.hasErrors(answer)) await noteEditAsSent(services, 'deletedPlays', bggPlayId);
}

/** Of plays that BGG has and the log has not: those that the user did not delete here. */
export async function leaveOutDeletedPlays<Play extends Readonly<{ id: number }>>(
  services: Services,
  plays: readonly Play[],
): Promise<readonly Play[]> {
  const deletions = await getRecentEdits(services, 'deletedPlays');
  const user = getBGGUser(services);
  for (const { id } of plays) {
    if (!user || deletions.get(id) !== false) continue;
    inTurn('deletions', () => deleteOnBgg(services, user, id)).catch(LogsModule.logErrorToDataBase);
  }
  return plays.filter(({ id }) => !deletions.has(id));
}

/** One play has one queue: uploads side by side would add a new play twice. */
const nameOf = (id: number): string => `play ${id}`;

async function upload(services: Services, id: number, { addAgain = false } = {}): Promise<boolean> {
  const { repository } = services;
  const user = getBGGUser(services);
  // Not as it was when the upload was asked for: an earlier one may have brought its id.
  const play = await readPlay(repository, id);
  if (!play) {
    // There is nothing left to send.
    await noteEditAsSent(services, 'plays', id);
    return true;
  }
  if (!GameState.hasBggId(play.game)) return false;
  // Whoever is signed out now will want to find the change after the next import.
  if (user || play.bggPlayId) await noteEdit(services, 'plays', id);
  if (!user) return false;
  const bggPlayId = play.bggPlayId || (await findOnBgg(services, user.username, id));
  let answer = await send(services, user, { ...play, bggPlayId });
  if (addAgain && bggPlayId && isRefused(answer)) {
    answer = await send(services, user, { ...play, bggPlayId: null });
  }
  if (EitherRef.hasErrors(answer)) return false;
  await noteEditAsSent(services, 'plays', id);
  return true;
}

/** BGG answered, and said no. After any other failure the play may be there. */
const isRefused = ({ errors }: Answer): boolean =>
  errors.some(({ message }) => !Object.values<string>(BggFailure).includes(message));

async function send(services: Services, user: BGGUserData, play: PlayState): Promise<Answer> {
  if (!play.bggPlayId) await noteAsSent(services, play);
  const answer = await services.bgg.updatePlay(user, play);
  if (EitherRef.hasErrors(answer)) {
    const isLost = answer.errors.some(({ message }) => message === BggFailure.NO_ANSWER);
    if (!isLost) await noteAsAnswered(services, play.id);
  } else if (answer.item.playId && (await isUnanswered(services, play.id))) {
    // Unless a backup was restored meanwhile: there, another play may have this id.
    await keepId(services, user, play.id, answer.item.playId);
    await noteAsAnswered(services, play.id);
  }
  return answer;
}

async function keepId(
  services: Services,
  user: BGGUserData,
  id: number,
  bggPlayId: number,
): Promise<void> {
  const { store, repository } = services;
  const changedRows = await repository.playsService.updatePlayBggId(id, bggPlayId);
  // The user deleted the play while it was on its way.
  if (changedRows === 0) await deleteOnBgg(services, user, bggPlayId);
  const { play } = store.getState().currentPlay;
  if (play?.id === id) store.dispatch(UpdateCurrentPlayAction({ ...play, bggPlayId }));
}
