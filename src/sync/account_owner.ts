import { isSameUser } from '#/models/same_user';
import type { Services } from '#/modules/services';

/** null when the user goes back without an answer. */
export type AskYesOrNo = (question: string) => Promise<boolean | null>;

/**
 * Whoever has said before the first import which player they are would come a second time with it,
 * under the user name of BGG. So the two are joined first, if they are the same. Gives false when
 * nobody has answered.
 */
export async function joinOwner(
  { texts, store, repository }: Services,
  ask: AskYesOrNo,
): Promise<boolean> {
  const { playersService, bggNotesService } = repository;
  const { username } = store.getState().collectionBGG;
  const me = await playersService.getPlayerMe();
  if (!username || !me || me.bggUsername) return true;
  const players = await playersService.getPlayers();
  if (players.some(({ bggUsername }) => isSameUser(bggUsername, username))) return true;
  // An earlier import, also one that was broken off, had its answer.
  const earlier = await bggNotesService.getNote('import');
  if (isSameUser(earlier?.username, username)) return true;
  const isMe = await ask(
    texts.replaceSomeText('is_me_on_bgg', { '%player%': me.name, '%user%': username }),
  );
  if (isMe) await playersService.updatePlayer({ ...me, bggUsername: username });
  return isMe !== null;
}
