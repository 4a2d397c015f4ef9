import { getDateStringDB, pointInTime } from '#/extensions/date_time';
import { groupBy } from '#/extensions/list';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayState } from '#/models/play_state';
import { PlayTexts } from '#/models/play_texts';
import type { SentPlay } from '#/models/repository/bgg_change_repository';
import { EitherRef } from '#/models/responses/either_ref';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { isFor } from '#/sync/accounts';
import { wasNeverSent } from '#/sync/before_sending';
import { askUntilSure } from '#/sync/read_remote';
import { isContainedIn, isListedAs, toRemote } from '#/sync/same_play';
import { mayStillShow, type Outcome } from '#/sync/settle';

/**
 * If the connection breaks or the page is closed, nobody knows whether BGG got a new play. Sent again, it
 * might be there twice. So each play is noted before it is sent, and looked for in the user's log on BGG
 * before it is sent again.
 */

/** null when it is certain that BGG did not get it. Raises an error for a play that was deleted. */
export const noteAsSent = (
  repository: RepositoryService,
  id: number,
  sent: SentPlay | null,
): Promise<void> =>
  repository.transaction(async ({ bggChangesService }) => {
    const change = await bggChangesService.getChange('play', id);
    if (change) await bggChangesService.setData(change, { ...change.data, sent });
    else if (sent) throw new Error('The play was deleted before it was sent');
  });

export const sentPlay = (play: PlayState): SentPlay => ({
  id: crypto.randomUUID(),
  gameId: play.game.bggId,
  texts: PlayTexts.of(play),
  date: pointInTime(),
});

/** Another device can restore a backup, and send the plays that BGG has not got yet. */
export const noteCopies = (repository: RepositoryService): Promise<void> =>
  repository.transaction(async tx => {
    const changes = (await tx.bggChangesService.getUnsentChanges()).filter(
      change => change.kind === 'play' && change.data.base.length === 0,
    );
    const rows = await tx.playsService.getPlaysByIds(changes.map(({ entryId }) => entryId));
    for (const play of await readPlays(tx, rows)) {
      const change = changes.find(({ entryId }) => entryId === play.id);
      if (change)
        await tx.bggChangesService.setData(change, { ...change.data, copy: sentPlay(play) });
    }
  });

export const noteAsAnswered = (
  repository: RepositoryService,
  id: number,
  sent: SentPlay,
  bggPlayId: number,
): Promise<void> =>
  repository.transaction(async tx => {
    const change = await tx.bggChangesService.getChange('play', id);
    // A backup was restored meanwhile: there, another play may have this id.
    if (change?.data.sent?.id !== sent.id) return;
    await keepBggId(tx, { ...sent, id }, bggPlayId, change.username);
  });

/** Tells whether it is clear by now where the play is. */
export async function lookForSentPlay(
  services: Services,
  username: string,
  id: number,
  sent: SentPlay,
): Promise<Outcome> {
  const { repository } = services;
  if (!(await wasNeverSent(services, `play ${id}`, sent.id))) {
    const found = await findOnBgg(services, username, id, sent);
    if (found !== 'WAITS') return found;
    if (mayStillShow(sent.date)) return 'WAITS';
  }
  await noteAsSent(repository, id, null);
  return 'DONE';
}

/** Reads the user's plays on BGG until the play here has its id there. "WAITS": it is not listed. */
export async function findOnBgg(
  services: Services,
  username: string,
  id: number,
  { gameId, texts }: SentPlay,
): Promise<Outcome> {
  const { bgg, repository } = services;
  // The newest plays come first.
  const look = async (): Promise<EitherRef<boolean>> => {
    for (let page = 1; ; page++) {
      const answer = await bgg.userPlays(username, { page, gameId });
      if (EitherRef.hasErrors(answer)) return answer;
      const { plays } = answer.item;
      await recognisePlays(services, plays, username);
      const change = await repository.bggChangesService.getChange('play', id);
      if (!change || change.data.base.length > 0) return EitherRef.item(true);
      const last = plays.at(-1);
      if (!last || last.date < getDateStringDB(texts.facts.playdate)) return EitherRef.item(false);
    }
  };
  const found = await askUntilSure(services, look, isFound => (isFound ? null : 'the play'));
  if (EitherRef.hasErrors(found)) return 'FAILED';
  return found.item ? 'DONE' : 'WAITS';
}

/** A play here that has no id on BGG, though it may be there. */
type Candidate = Pick<SentPlay, 'gameId' | 'texts'> &
  Readonly<{
    id: number;
    /** It may have been sent from elsewhere, and changed there. */
    isCopy: boolean;
  }>;

/**
 * Gives plays the ids that they have in the user's log on BGG: their answers never came, or a restored
 * backup is from before they were sent. Imports and uploads call this first, or they would add the plays a
 * second time.
 */
export const recognisePlays = (
  { repository }: Services,
  plays: readonly PlayRef[],
  username: string | null = null,
): Promise<void> =>
  repository.transaction(async tx => {
    const rows = await tx.playsService.getAllPlays();
    const deleted = await tx.bggChangesService.getChanges('deletedPlay');
    const taken = new Set([
      ...rows.map(({ bggPlayId }) => bggPlayId),
      ...deleted.map(({ entryId }) => entryId),
    ]);
    const free = plays
      .filter(({ id }) => id && !taken.has(id))
      .sort((a, b) => a.date.localeCompare(b.date));
    if (free.length === 0) return;
    const listed = groupBy(free, ({ gameId, date }) => `${gameId} ${getDateStringDB(date)}`);
    const find = async (play: Candidate, isThis: typeof isContainedIn) => {
      const { gameId, texts } = play;
      const those = listed.get(`${gameId} ${getDateStringDB(texts.facts.playdate)}`) ?? [];
      const index = those.findIndex(each => isThis(texts, toRemote(each)));
      // The same people may have played the game twice that day: each play there is one here.
      const [found] = index < 0 ? [] : those.splice(index, 1);
      if (found?.id) await keepBggId(tx, play, found.id, username);
      return found !== undefined;
    };
    const candidates = await findCandidates(tx, free, username);
    const found = new Set<number>();
    for (const isThis of [isListedAs, isContainedIn]) {
      for (const play of candidates) {
        const isMeant = !found.has(play.id) && (play.isCopy || isThis === isListedAs);
        if (isMeant && (await find(play, isThis))) found.add(play.id);
      }
    }
  });

async function findCandidates(
  tx: RepositoryService,
  listed: readonly PlayRef[],
  username: string | null,
): Promise<readonly Candidate[]> {
  const waiting = (await tx.bggChangesService.getUnsentChanges()).flatMap(change =>
    change.kind === 'play' ? change : [],
  );
  const sent = waiting
    .filter(change => username === null || isFor(username, change))
    .flatMap(({ entryId: id, data: { sent, copy } }) => [
      ...(sent ? [{ ...sent, id, isCopy: false }] : []),
      ...(copy ? [{ ...copy, id, isCopy: true }] : []),
    ]);
  // A play that still waits for its first upload is not on BGG, even if a similar one is.
  const others = new Set(waiting.map(({ entryId }) => entryId));
  const days = new Set(listed.map(({ date }) => getDateStringDB(date)));
  const unknown = (await tx.playsService.getAllPlays()).filter(
    ({ id, bggPlayId, playDate }) =>
      !bggPlayId && !others.has(id) && days.has(getDateStringDB(playDate)),
  );
  const unsent = (await readPlays(tx, unknown)).map(play => ({
    ...sentPlay(play),
    id: play.id,
    isCopy: true,
  }));
  return [...sent, ...unsent].sort((a, b) => a.id - b.id);
}

/** For a transaction. The user may have deleted the play here while it was on its way. */
async function keepBggId(
  { playsService, bggChangesService }: RepositoryService,
  { id, texts, gameId }: Omit<Candidate, 'isCopy'>,
  bggPlayId: number,
  username: string | null,
): Promise<void> {
  const change = await bggChangesService.getChange('play', id);
  const addedDate = pointInTime();
  if ((await playsService.updatePlayBggId(id, bggPlayId)) > 0) {
    const data = { base: [texts], isAnswered: true, sent: null, addedDate };
    const { copy: _, ...known } = change?.data ?? {};
    if (change) await bggChangesService.setData(change, { ...known, ...data });
    else {
      const found = { kind: 'play', entryId: id, username, data, doneDate: addedDate } as const;
      await bggChangesService.noteAll([found]);
    }
  } else if (change) {
    await bggChangesService.forgetChanges([change.id]);
    await bggChangesService.note('deletedPlay', bggPlayId, {
      username: change.username ?? username,
      data: { gameId, addedDate },
    });
  }
}
