import { dequal } from 'dequal';
import { inTurn } from '#/async/in_turn';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { PlayTexts, type PlayVersion } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import { readPlay } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { storageErrorText } from '#/services/storage_error';
import { isFor } from '#/sync/accounts';
import { noteBeforeSending, wasNeverSent } from '#/sync/before_sending';
import { noteWholePlay } from '#/sync/change_plays';
import { push } from '#/sync/merge';
import { readPeople } from '#/sync/people';
import { pullPlay, versionOf } from '#/sync/pull_play';
import { readRemotePlay } from '#/sync/read_remote';
import { arePlaysSame } from '#/sync/same_play';
import { findOnBgg, keepBggId } from '#/sync/sent_plays';
import { mayStillShow, type Outcome, settle, settleDeletion } from '#/sync/settle';

/** One play has one queue: uploads side by side would add a new play twice. */
const queueOf = (id: number): string => `play ${id}`;

export const uploadPlay = (services: Services, id: number): Promise<Outcome> =>
  inTurn(queueOf(id), () => upload(services, id));

/**
 * Sends a whole play when the user asks for it, and tells them the result. A play that was deleted on BGG is
 * added there again. `tell` gets the reason why not, unless BGG was out of reach.
 */
export const uploadAgain = (services: Services, id: number): Promise<Outcome> => {
  const tell = (text: TextKey) => services.tell(services.texts.text(text));
  return inTurn(queueOf(id), async () => {
    const { playsService } = services.repository;
    const play = await readPlay(services.repository, id);
    const bggPlayId = play?.bggPlayId ?? null;
    if (!(await noteWholePlay(services, id))) {
      tell('play_of_unknown_game');
      return 'FAILED';
    }
    const reasons: string[] = [];
    let outcome = await upload({ ...services, tell: reason => void reasons.push(reason) }, id);
    if (outcome === 'REFUSED') {
      // If BGG still has the play, adding it would double it.
      if (play && !(await isGone(services, play))) {
        for (const reason of reasons) services.tell(reason);
        return outcome;
      }
      await noteWholePlay(services, id, { isNew: true });
      outcome = await upload(services, id);
      // BGG may have it all the same. Without its id, the next import would add it here again.
      if (outcome === 'REFUSED') await playsService.updatePlayBggId(id, bggPlayId);
    }
    if (outcome === 'WAITS') tell('bgg_busy');
    return outcome;
  }).catch(error => {
    LogsModule.logErrorToDataBase(error);
    tell(storageErrorText(error) ?? 'error_message');
    return 'FAILED';
  });
};

async function isGone(services: Services, play: PlayState): Promise<boolean> {
  const user = getBGGUser(services);
  if (!user || !play.bggPlayId) return true;
  const change = await services.repository.bggChangesService.getChange('play', play.id);
  if (mayStillShow(change?.data.addedDate ?? '')) return false;
  const { error } = await readRemotePlay(services, user.username, play);
  return error?.kind === 'NOT_THERE';
}

export const sendDeletedPlay = (services: Services, bggPlayId: number): Promise<Outcome> =>
  inTurn(`deleted play ${bggPlayId}`, async () => {
    const { bgg, repository } = services;
    const change = await repository.bggChangesService.getChange('deletedPlay', bggPlayId);
    if (!change || change.doneDate) return 'DONE';
    const user = getBGGUser(services);
    if (!user) return 'FAILED';
    if (!isFor(user.username, change)) return 'WAITS';
    const { gameId, addedDate = null } = change.data;
    const isThere = async () => {
      const play = { game: { bggId: gameId }, bggPlayId };
      return (await readRemotePlay(services, user.username, play)).error?.kind !== 'NOT_THERE';
    };
    const answer = await bgg.deletePlay(user, bggPlayId);
    const game = await repository.gamesService.getGameByBGGId(gameId ?? 0);
    const name = game?.name ?? '';
    return settleDeletion(services, change, answer, { name, addedDate, isThere });
  });

/** For the play's own queue. */
async function upload(services: Services, id: number): Promise<Outcome> {
  const { repository } = services;
  const { bggChangesService } = repository;
  const change = await bggChangesService.getChange('play', id);
  if (!change || change.doneDate) return 'DONE';
  const user = getBGGUser(services);
  if (!user) return 'FAILED';
  if (!isFor(user.username, change)) return 'WAITS';
  const play = await readPlay(repository, id);
  if (play?.bggPlayId) return replace(services, user, play, change);

  const { base, sentDate = '' } = change.data;
  if (base.length > 0) {
    const found = await findOnBgg(services, user.username, change);
    if (found === 'DONE') return upload(services, id);
    const mayBeThere =
      mayStillShow(sentDate) && !(await wasNeverSent(services, queueOf(id), sentDate));
    if (found === 'FAILED' || mayBeThere) return found;
  }
  if (!play || !GameState.hasBggId(play.game)) {
    // Nothing is left that BGG would have to hear of.
    await bggChangesService.forgetChanges([change.id]);
    return 'DONE';
  }
  return addToBgg(services, user, play, change);
}

async function replace(
  services: Services,
  user: BGGUserData,
  play: PlayState,
  change: BggChange<'play'>,
): Promise<Outcome> {
  const { bgg, repository } = services;
  const end = (answer: EitherRef<unknown>) => settle(services, [change], answer, play.game.name);
  const { base, unanswered, addedDate = '' } = change.data;
  const latest = base.at(-1);
  const isLatest = latest !== undefined && arePlaysSame(versionOf(play, base), latest);
  if (unanswered === 0 && isLatest) return end(EitherRef.item('BGG has heard of it'));
  const listed = await readRemotePlay(services, user.username, play);
  // A new play may not be listed yet; then there is nothing to merge. An older one was deleted or moved to another game.
  const isUnlisted = listed.error?.kind === 'NOT_THERE' && mayStillShow(addedDate);
  if (EitherRef.hasErrors(listed) && !isUnlisted) return end(listed);
  const { texts, local } = listed.item
    ? await pull(repository, play, listed.item)
    : { texts: PlayTexts.of(play), local: PlayTexts.of(play) };
  // Of several versions that BGG was sent, a list that lags behind may show any.
  const isListed = listed.item && arePlaysSame(listed.item, texts);
  if (isListed && (isLatest || base.length < 2)) return end(EitherRef.item('BGG says so already'));
  const willSend = () => noteAsPushed(repository, play.id, local);
  return end(await bgg.updatePlay(user, play, { texts, willSend }));
}

const pull = (repository: RepositoryService, { id }: PlayState, remote: PlayTexts) =>
  repository.transaction(async tx => {
    const change = await tx.bggChangesService.getChange('play', id);
    const play = await readPlay(tx, id);
    if (!change || !play) throw new Error('The play was deleted before it was sent');
    const pulled = await pullPlay(tx, play, remote, change.data, await readPeople(tx));
    await tx.bggChangesService.setData(change, { ...change.data, ...pulled.history });
    return pulled;
  });

/** Notes the version that is about to be sent. Edits of the user change the same note meanwhile. */
const noteAsPushed = (
  repository: RepositoryService,
  id: number,
  version: PlayVersion,
  date?: string,
): Promise<void> =>
  repository.transaction(async ({ bggChangesService }) => {
    const change = await bggChangesService.getChange('play', id);
    if (!change) throw new Error('The play was deleted before it was sent');
    await bggChangesService.setData(change, {
      ...change.data,
      ...push(change.data, version, date),
    });
  });

async function addToBgg(
  services: Services,
  user: BGGUserData,
  play: PlayState,
  change: BggChange<'play'>,
): Promise<Outcome> {
  const { repository, bgg } = services;
  const version = PlayTexts.of(play);
  const note = (date: string) => noteAsPushed(repository, play.id, version, date);
  const answer = await bgg.updatePlay(user, play, {
    willSend: () => noteBeforeSending(services, queueOf(play.id), note),
  });
  if (!EitherRef.hasErrors(answer)) {
    const { playId } = answer.item;
    if (!playId) return 'WAITS';
    await keepAnswer(repository, play.id, version, playId);
  } else if (answer.error.kind !== 'LOST') {
    // It is certain that BGG did not get it.
    await repository.bggChangesService.setData(change, change.data);
  }
  return settle(services, [change], answer, play.game.name);
}

const keepAnswer = (
  repository: RepositoryService,
  id: number,
  version: PlayVersion,
  bggPlayId: number,
): Promise<void> =>
  repository.transaction(async tx => {
    const change = await tx.bggChangesService.getChange('play', id);
    const play = await tx.playsService.getPlayById(id);
    // If a backup was restored meanwhile, another play may have this id.
    const isSame = change?.data.base.some(known => dequal(known, version));
    if (isSame && !play?.bggPlayId) await keepBggId(tx, id, version, bggPlayId, null);
  });
