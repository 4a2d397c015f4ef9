import { getDateStringDB } from '#/extensions/date_time';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { PlayChanges } from '#/models/play_changes';
import { type PlayerTexts, PlayTexts } from '#/models/play_texts';
import type { SentPlay } from '#/models/repository/bgg_change_repository';
import { EitherRef } from '#/models/responses/either_ref';
import { wasNeverSent } from '#/modules/before_sending';
import { readPlay } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { mayStillShow, type Outcome } from '#/modules/settle';
import type { RepositoryService } from '#/services/repositories/repository_service';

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
    await keepBggId(tx, id, bggPlayId, null);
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
    await recogniseSentPlays(services, plays);
    if (await isClear()) return 'DONE';
    const last = plays.at(-1);
    if (!last || last.date < dayOf(sent)) break;
  }
  if (mayStillShow(sent.date)) return 'WAITS';
  await noteAsSent(repository, id, null);
  return 'DONE';
}

/**
 * Gives the plays whose answers never came the ids that they have in the user's log on BGG. Whoever
 * takes over plays from there calls it first, or they would come in a second time.
 */
export const recogniseSentPlays = (
  { repository }: Services,
  plays: readonly PlayRef[],
): Promise<void> =>
  repository.transaction(async tx => {
    for (const { entryId, data } of await tx.bggChangesService.getChanges('play')) {
      const bggPlayId = data.sent && (await findSent(tx, data.sent, plays));
      if (!data.sent || !bggPlayId) continue;
      const play = await readPlay(tx, entryId);
      const changes = play && PlayChanges.between(data.sent.texts, PlayTexts.of(play));
      await keepBggId(tx, entryId, bggPlayId, changes);
    }
  });

/** For a transaction. The user may have deleted the play here while it was on its way. */
async function keepBggId(
  { playsService, bggChangesService }: RepositoryService,
  id: number,
  bggPlayId: number,
  changes: PlayChanges | null,
): Promise<void> {
  const change = await bggChangesService.getChange('play', id);
  if (!change) return;
  if ((await playsService.updatePlayBggId(id, bggPlayId)) > 0) {
    await bggChangesService.setData(change, { changes, sent: null });
  } else {
    await bggChangesService.forgetChanges([change.id]);
    const { username } = change;
    await bggChangesService.note('deletedPlay', bggPlayId, { username, data: null });
  }
}

async function findSent(
  { playsService, bggChangesService }: RepositoryService,
  sent: SentPlay,
  plays: readonly PlayRef[],
): Promise<number | null> {
  for (const { id, gameId, date, players } of plays) {
    const isSame =
      gameId === sent.gameId &&
      date === dayOf(sent) &&
      namesOf(players) === namesOf(sent.texts.players) &&
      mayHaveResults(players, sent.texts.players);
    if (!isSame || !id) continue;
    // The same people may have played the game twice that day.
    const isOther =
      (await playsService.getPlayByBggId(id)) ??
      (await bggChangesService.getChange('deletedPlay', id));
    if (!isOther) return id;
  }
  return null;
}

const dayOf = ({ texts }: SentPlay): string => getDateStringDB(texts.facts.playdate);

const namesOf = (players: readonly Readonly<{ name: string }>[]): string =>
  players
    .map(({ name }) => name.trim())
    .sort()
    .join('\n');

/**
 * Of two plays that the same people had that day, only one may have arrived. In doubt it is this one:
 * BGG may write a score in another way or leave it out, and what is not recognised is sent twice.
 */
const mayHaveResults = (there: PlayRef['players'], sent: readonly PlayerTexts[]): boolean =>
  there.every(player =>
    sent.some(({ name, win, score }) => {
      const hasOtherScore = player.score && Number(score) && player.score !== Number(score);
      return name.trim() === player.name.trim() && player.win === (win === '1') && !hasOtherScore;
    }),
  );
