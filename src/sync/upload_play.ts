import { dequal } from 'dequal';
import { inTurn } from '#/async/in_turn';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { PlayTexts, type PlayVersion } from '#/models/play_texts';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { readPlay } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { storageErrorText } from '#/services/storage_error';
import { describeOtherAccount } from '#/sync/accounts';
import type { Guess } from '#/sync/assume_base';
import { mayHaveArrived, noteBeforeSending } from '#/sync/before_sending';
import { changePlays, noteAsMissing } from '#/sync/change_plays';
import { addHiddenGames } from '#/sync/import_plays';
import { versionOf } from '#/sync/local_version';
import { push } from '#/sync/merge';
import { readPeople } from '#/sync/people';
import { pullPlay } from '#/sync/pull_play';
import { readRemotePlay } from '#/sync/read_remote';
import { arePlaysSame } from '#/sync/same_play';
import { findOnBgg, keepBggId } from '#/sync/sent_plays';
import {
  mayBeUnlisted,
  nothingSent,
  type Outcome,
  sendNoted,
  settle,
  settleDeletion,
} from '#/sync/settle';

/** Uploads side by side would add a new play twice. `isAskedFor`: BGG gets it again, though it once had it so. */
export const uploadPlay = (
  services: Services,
  id: number,
  { isAskedFor = false } = {},
): Promise<Outcome> => inTurn(`play ${id}`, () => upload(services, id, { isAskedFor }));

/**
 * Sends a whole play when the user asks for it, and tells them why not, unless BGG was out of reach. A play that
 * was deleted on BGG is added there again.
 */
export async function uploadAgain(services: Services, id: number): Promise<Outcome> {
  const { bggChangesService } = services.repository;
  const tell = (text: TextKey) => services.tell(services.texts.text(text));
  try {
    if ((await changePlays(services, [id])).length === 0) {
      tell('play_of_unknown_game');
      return 'FAILED';
    }
    const change = await bggChangesService.getChange('play', id);
    const waiting = change && describeOtherAccount(services, change);
    if (waiting) {
      services.tell(waiting);
      return 'WAITS';
    }
    const outcome = await uploadPlay(services, id, { isAskedFor: true });
    if (outcome === 'WAITS') tell('bgg_busy');
    return outcome;
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    tell(storageErrorText(error) ?? 'error_message');
    return 'FAILED';
  }
}

const upload = (services: Services, id: number, { isAskedFor = false } = {}): Promise<Outcome> =>
  sendNoted(services, 'play', id, async (change, user) => {
    const play = await readPlay(services.repository, id);
    if (play?.bggPlayId) return replace(services, user, play, change, isAskedFor);

    const { base, sentDate } = change.data;
    if (base.length > 0) {
      const found = await findOnBgg(services, user.username, change);
      if (found === 'DONE') return upload(services, id);
      if (found === 'FAILED' || (await mayHaveArrived(services, `play ${id}`, sentDate)))
        return found;
    }
    if (play && GameState.hasBggId(play.game)) return addToBgg(services, user, play, change);
    // Nothing is left that BGG would have to hear of.
    await services.repository.bggChangesService.forgetChanges([change.id]);
    return 'DONE';
  });

export const sendDeletedPlay = (services: Services, bggPlayId: number): Promise<Outcome> =>
  sendNoted(services, 'deletedPlay', bggPlayId, async (change, user) => {
    const { bgg, repository } = services;
    const { gameId } = change.data;
    const isThere = async () => {
      const { error } = await readRemotePlay(services, user.username, gameId, bggPlayId);
      return error?.kind !== 'NOT_THERE';
    };
    const answer = await bgg.deletePlay(user, bggPlayId);
    const game = await repository.gamesService.getGameByBGGId(gameId ?? 0);
    const name = game?.name ?? '';
    return settleDeletion(services, change, answer, name, isThere);
  });

async function replace(
  services: Services,
  user: BGGUserData,
  play: PlayState,
  change: BggChange<'play'>,
  isAskedFor: boolean,
): Promise<Outcome> {
  const { bgg, repository } = services;
  const end = (answer: EitherRef<unknown>) => settle(services, change, answer, play.game.name);
  const { base, unanswered, addedDate, isAssumed } = change.data;
  const latest = base.at(-1);
  const isLatest = latest && !isAssumed && arePlaysSame(versionOf(play, base), latest);
  if (!isAskedFor && unanswered === 0 && isLatest) return end(nothingSent);
  const listed = await readListed(services, user, play, addedDate);
  if (EitherRef.hasErrors(listed)) {
    if (listed.error.kind !== 'NOT_THERE' || !isAskedFor) return end(listed);
    await repository.transaction(tx => noteAsMissing(tx, [play], user.username));
    return upload(services, play.id);
  }
  const remote = listed.item;
  if (remote) await addHiddenGames(services, [Number(remote.facts.objectid)]);
  const pulled = remote
    ? await pull(repository, play, remote, {
        holds: isAskedFor ? 'local' : null,
        isAlone: true,
      })
    : { texts: PlayTexts.of(play), local: PlayTexts.of(play) };
  if ('doubts' in pulled) {
    const message = services.texts.text('bgg_has_other_version');
    return end(EitherRef.error({ kind: 'REFUSED', message }));
  }
  const { texts, local } = pulled;
  // Of several versions that BGG was sent, a list that lags behind may show any.
  const saysSo = remote && arePlaysSame(remote, texts);
  if (saysSo && (isLatest || base.length < 2)) return end(nothingSent);
  const before = await repository.bggChangesService.getChange('play', play.id);
  const willSend = () => noteAsPushed(repository, play.id, local);
  const answer = await bgg.updatePlay(user, play, { texts, willSend });
  if (before && answer.error && answer.error.kind !== 'LOST') {
    // It is certain that BGG did not get it: what comes from there is no answer to it.
    await repository.bggChangesService.setData(before, before.data);
  }
  return end(answer);
}

/** What BGG says of the play by now; null if its lists do not show it yet, and there is nothing to merge. */
async function readListed(
  services: Services,
  { username }: BGGUserData,
  { game, bggPlayId }: PlayState,
  addedDate?: string,
): Promise<EitherRef<PlayTexts | null>> {
  const ofGame = await readRemotePlay(services, username, game.bggId, bggPlayId);
  if (ofGame.error?.kind !== 'NOT_THERE') return ofGame;
  if (mayBeUnlisted(addedDate)) return EitherRef.item(null);
  // It may have been moved to another game.
  return readRemotePlay(services, username, null, bggPlayId);
}

const pull = (repository: RepositoryService, { id }: PlayState, remote: PlayTexts, guess: Guess) =>
  repository.transaction(async tx => {
    const change = await tx.bggChangesService.getChange('play', id);
    const play = await readPlay(tx, id);
    if (!change || !play) throw new Error('The play was deleted before it was sent');
    const pulled = await pullPlay(tx, play, remote, change.data, await readPeople(tx), guess);
    if ('history' in pulled) {
      await tx.bggChangesService.setData(change, { ...change.data, ...pulled.history });
    }
    return pulled;
  });

/** Notes the version that is about to be sent. */
const noteAsPushed = (
  { bggChangesService }: RepositoryService,
  id: number,
  version: PlayVersion,
  date?: string,
): Promise<void> =>
  bggChangesService.revise('play', id, data => ({ ...data, ...push(data, version, date) }));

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
    willSend: () => noteBeforeSending(services, `play ${play.id}`, note),
  });
  if (!EitherRef.hasErrors(answer)) {
    const { playId } = answer.item;
    if (!playId) return 'WAITS';
    await repository.transaction(async tx => {
      const noted = await tx.bggChangesService.getChange('play', play.id);
      const row = await tx.playsService.getPlayById(play.id);
      // If a backup was restored meanwhile, another play may have this id.
      const isSame = noted?.data.base.some(known => dequal(known, version));
      if (isSame && !row?.bggPlayId) await keepBggId(tx, play.id, version, playId, null);
    });
  } else if (answer.error.kind !== 'LOST') {
    // It is certain that BGG did not get it.
    await repository.bggChangesService.setData(change, change.data);
  }
  return settle(services, change, answer, play.game.name);
}
