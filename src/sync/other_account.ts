import type { TextKey } from '#/localizations/boardgame_localizations';
import { isSameUser } from '#/models/same_user';
import type { Services } from '#/modules/services';

export type Confirm = (question: string) => Promise<boolean>;

/** A log that came from somebody else's account is mixed with the user's own only if the user wants that. */
export async function mayMixAccounts(
  { texts, store, repository }: Services,
  question: TextKey,
  confirm: Confirm,
): Promise<boolean> {
  const { username } = store.getState().collectionBGG;
  const owner = (await repository.bggNotesService.getNote('import'))?.username;
  if (!owner || !username || isSameUser(owner, username)) return true;
  return confirm(texts.replaceSomeText(question, { '%owner%': owner, '%user%': username }));
}
