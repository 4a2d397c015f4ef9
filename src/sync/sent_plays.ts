import { dequal } from 'dequal';
import { getDateStringDB, pointInTime } from '#/extensions/date_time';
import { groupBy } from '#/extensions/list';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { PlayChanges } from '#/models/play_changes';
import { type OwnPlayTexts, PlayTexts } from '#/models/play_texts';
import type { SentPlay } from '#/models/repository/bgg_change_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { EitherRef } from '#/models/responses/either_ref';
import { areJoined } from '#/models/told';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { wasNeverSent } from '#/sync/before_sending';
import { mayStillShow, type Outcome } from '#/sync/settle';

/**
 * A new play that was sent to BGG is there, or not, until the answer comes; and it may never come:
 * the connection breaks, or the user closes the page. Sent again it would be there twice. So what
 * is sent is noted before, and looked for in the user's log on BGG before it is sent anew.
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

/** BGG is about to be told of this. Whoever edits the play meanwhile changes the same note. */
export const noteAsTold = (
  repository: RepositoryService,
  id: number,
  texts: OwnPlayTexts,
  comments: Readonly<{ there: string; sent: string }>,
): Promise<void> =>
  repository.transaction(async ({ bggChangesService, playsService }) => {
    const change = await bggChangesService.getChange('play', id);
    if (!change) return;
    const saying = (text: string) => ({ ...texts, facts: { ...texts.facts, comments: text } });
    const { told } = PlayChanges.toldOf(change, texts);
    const others = told.filter(version => !dequal(version, texts));
    const own = texts.facts.comments;
    if (areJoined(own, comments.there, comments.sent)) {
      const row = await playsService.getPlayById(id);
      if ((row?.notes ?? '') === own) await playsService.updatePlayNotes(id, comments.sent);
      others.push(texts, saying(comments.there));
      texts = saying(comments.sent);
    }
    const { addedDate } = change.data;
    await bggChangesService.setData(change, {
      told: [...others, texts],
      isHeard: false,
      sent: null,
      ...(addedDate && { addedDate }),
    });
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
    await keepBggId(tx, id, bggPlayId, sent.texts);
  });

/** Tells whether it is clear by now where the play is. */
export async function lookForSentPlay(
  services: Services,
  username: string,
  id: number,
  sent: SentPlay,
): Promise<Outcome> {
  const { bgg, repository } = services;
  if (await wasNeverSent(services, `play ${id}`, sent.id)) {
    await noteAsSent(repository, id, null);
    return 'DONE';
  }
  const isClear = async () =>
    !(await repository.bggChangesService.getChange('play', id))?.data.sent;
  // The newest plays come first.
  for (let page = 1; ; page++) {
    const answer = await bgg.userPlays(username, { page, gameId: sent.gameId });
    if (EitherRef.hasErrors(answer)) return 'FAILED';
    const { plays } = answer.item;
    await recognisePlays(services, plays);
    if (await isClear()) return 'DONE';
    const last = plays.at(-1);
    if (!last || last.date < getDateStringDB(sent.texts.facts.playdate)) break;
  }
  if (mayStillShow(sent.date)) return 'WAITS';
  await noteAsSent(repository, id, null);
  return 'DONE';
}

/**
 * A play here that has no id on BGG, though it may be there. `isOld`: the log is a restored one, and more
 * may have been said of the play since.
 */
type Candidate = Readonly<{
  id: number;
  gameId: number | null;
  texts: OwnPlayTexts;
  isOld: boolean;
}>;

/**
 * Gives plays the ids that they have in the user's log on BGG: their answers never came, or a restored
 * backup is from before they were sent. Whoever takes over plays from there, or sends them, calls it
 * first, or they would be there a second time.
 */
export const recognisePlays = (
  { repository }: Services,
  plays: readonly PlayRef[],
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
    const candidates = await findCandidates(tx, rows, free);
    const find = async ({ id, gameId, texts }: Candidate, isThis: typeof PlayTexts.isListedAs) => {
      const those = listed.get(`${gameId} ${getDateStringDB(texts.facts.playdate)}`) ?? [];
      const index = those.findIndex(play => isThis(texts, PlayTexts.ofListed(play)));
      // The same people may have played the game twice that day: each play there is one here.
      const [found] = index < 0 ? [] : those.splice(index, 1);
      if (found?.id) await keepBggId(tx, id, found.id, texts);
      return found !== undefined;
    };
    const others: Candidate[] = [];
    for (const play of candidates) {
      if (!(await find(play, PlayTexts.isListedAs)) && play.isOld) others.push(play);
    }
    for (const play of others) await find(play, PlayTexts.isContainedIn);
  });

async function findCandidates(
  tx: RepositoryService,
  rows: readonly Stored<PlaysRepository>[],
  listed: readonly PlayRef[],
): Promise<readonly Candidate[]> {
  const noted = await tx.bggChangesService.getChanges('play');
  const sent = noted.flatMap(({ entryId, data }) =>
    data.sent ? { ...data.sent, id: entryId, isOld: data.sent.isOld ?? false } : [],
  );
  // Those that wait to be sent for the first time are not there, however alike another one is.
  const others = new Set(noted.flatMap(({ entryId, doneDate }) => (doneDate ? [] : entryId)));
  const days = new Set(listed.map(({ date }) => getDateStringDB(date)));
  const unknown = rows.filter(
    ({ id, bggPlayId, playDate }) =>
      !bggPlayId && !others.has(id) && days.has(getDateStringDB(playDate)),
  );
  const plays = await readPlays(tx, unknown);
  const unsent = plays.map(play => ({
    id: play.id,
    gameId: play.game.bggId,
    texts: PlayTexts.of(play),
    isOld: true,
  }));
  return [...sent, ...unsent].sort((a, b) => a.id - b.id);
}

/** For a transaction. The user may have deleted the play here while it was on its way. */
async function keepBggId(
  { playsService, bggChangesService }: RepositoryService,
  id: number,
  bggPlayId: number,
  texts: OwnPlayTexts,
): Promise<void> {
  const change = await bggChangesService.getChange('play', id);
  if ((await playsService.updatePlayBggId(id, bggPlayId)) > 0) {
    if (!change) return;
    // A restored play may be older than what BGG was sent.
    const { told } = PlayChanges.toldOf(change, texts);
    const state = told.length > 0 ? { told, isHeard: false } : { told: [texts], isHeard: true };
    const data = { ...state, sent: null, addedDate: pointInTime() };
    await bggChangesService.setData(change, data);
  } else if (change) {
    await bggChangesService.forgetChanges([change.id]);
    const { username, data } = change;
    const gameId = data.sent?.gameId ?? null;
    await bggChangesService.note('deletedPlay', bggPlayId, {
      username,
      data: { gameId, addedDate: pointInTime() },
    });
  }
}
