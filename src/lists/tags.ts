import { reading } from '#/lists/reading';
import type { Services } from '#/modules/services';
import { LoadTagsAction } from '#/store/tags';

const toTags = (names: readonly string[]) => [...new Set(names)].map(name => ({ name }));

/** The tags of all games and plays. */
export const updateAllTags = reading(
  ['BoardGame', 'Plays'],
  async ({ repository }: Services, show): Promise<void> =>
    show(LoadTagsAction(toTags(await repository.gamesService.getAllTags()))),
);

/** Offers new tags from now on; they are stored with the first game or play that gets them. */
export function addTags({ store }: Services, names: readonly string[]): void {
  const known = store.getState().tags.tags.map(({ name }) => name);
  store.dispatch(LoadTagsAction(toTags([...known, ...names])));
}
