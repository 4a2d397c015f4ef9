import { getDateStringDB } from '#/extensions/date_time';
import { inTurn } from '#/extensions/in_turn';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import type { PlayState } from '#/models/play_state';
import { PlayerState } from '#/models/player_state';
import { EitherRef } from '#/models/responses/either_ref';
import { noteEdit } from '#/modules/recent_edits';
import type { Services } from '#/modules/services';

/**
 * A new play that was sent to BGG is there, or not, until the answer comes; and it may never come:
 * the connection breaks, or the user closes the page. Sent again it would be there twice. So what
 * was sent is noted before, and looked for in the user's log on BGG before it is sent anew.
 */

const KEY = 'unanswered_plays';

/** What the same play has in common here and on BGG, as long as nobody edits it there. */
type Sent = Readonly<{ gameId: number | null; day: string; players: string }>;

/** By the local ids of the plays. */
type Notes = Readonly<Record<string, Sent>>;

const joinNames = (names: readonly string[]): string =>
  names
    .map(name => name.trim())
    .sort()
    .join('\n');

export const noteAsSent = (services: Services, { id, game, playDate, players }: PlayState) =>
  changeNotes(services, notes => ({
    ...notes,
    [id]: {
      gameId: game.bggId,
      day: getDateStringDB(playDate),
      players: joinNames(players.map(({ player }) => PlayerState.getSharedName(player))),
    },
  }));

export const noteAsAnswered = (services: Services, id: number) =>
  changeNotes(services, ({ [id]: _, ...others }) => others);

export const isUnanswered = async (services: Services, id: number): Promise<boolean> =>
  id in (await readNotes(services));

/** Another log takes the place of this one, where the ids mean others. */
export const forgetSentPlays = (services: Services) => changeNotes(services, () => ({}));

/**
 * The id that BGG gave to a play without telling us; null when the play is not there. Raises an
 * error when BGG cannot be asked.
 */
export async function findOnBgg(
  services: Services,
  username: string,
  id: number,
): Promise<number | null> {
  const { [id]: sent } = await readNotes(services);
  if (!sent) return null;
  // The newest plays come first.
  for (let page = 1; ; page++) {
    const answer = await services.bgg.userPlays(username, { page });
    if (EitherRef.hasErrors(answer)) throw new Error('Nobody knows whether BGG has the play');
    const { plays } = answer.item;
    const found = await findSent(services, sent, plays);
    if (found !== null) return found;
    const last = plays.at(-1);
    if (!last || last.date < sent.day) return null;
  }
}

/**
 * Gives the plays whose answers never came the ids that they have in the user's log on BGG. Whoever
 * takes over plays from there calls it first, or they would come in a second time.
 */
export async function recogniseSentPlays(
  services: Services,
  plays: readonly PlayRef[],
): Promise<void> {
  for (const [id, sent] of Object.entries(await readNotes(services))) {
    const bggPlayId = await findSent(services, sent, plays);
    if (bggPlayId === null) continue;
    const { playsService } = services.repository;
    const changedRows = await playsService.updatePlayBggId(Number(id), bggPlayId);
    // The user has deleted it here since.
    if (changedRows === 0) await noteEdit(services, 'deletedPlays', bggPlayId);
    await noteAsAnswered(services, Number(id));
  }
}

async function findSent(
  { repository }: Services,
  sent: Sent,
  plays: readonly PlayRef[],
): Promise<number | null> {
  for (const { id, gameId, date, players } of plays) {
    const isSame =
      gameId === sent.gameId &&
      date === sent.day &&
      joinNames(players.map(({ name }) => name)) === sent.players;
    // The same people may have played the game twice that day.
    if (isSame && id && !(await repository.playsService.getPlayByBggId(id))) return id;
  }
  return null;
}

const readNotes = async ({ platform }: Services): Promise<Notes> =>
  JSON.parse((await platform.keyValueStore.read(KEY)) ?? '{}');

const changeNotes = (services: Services, change: (notes: Notes) => Notes): Promise<void> =>
  inTurn(KEY, async () => {
    const notes = change(await readNotes(services));
    await services.platform.keyValueStore.write(KEY, JSON.stringify(notes));
  });
