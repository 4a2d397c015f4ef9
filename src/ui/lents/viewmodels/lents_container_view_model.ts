/*
 * Takes the loans from the store, narrows them by game name and deletes one by its id.
 */
import type { App } from '#/app/app';
import { findByName } from '#/extensions/find_by_name';
import { updateLents } from '#/lists/lents';
import type { LentState } from '#/models/lent_state';
import type { AppState } from '#/store/app_state';

/** The loans of games whose name contains the text. */
export function findLents(lents: readonly LentState[], text: string): readonly LentState[] {
  // The set matches by object identity, so findByName has to give back the very game objects it
  // was handed.
  const games = new Set(
    findByName(
      lents.map(({ game }) => game),
      text,
    ),
  );
  return lents.filter(({ game }) => games.has(game));
}

export const LentsContainerViewModel = {
  select: ({ lents }: AppState) => lents,

  reads: [updateLents],

  operations: ({ repository }: App) => ({
    /** The game is back. */
    async deleteLent({ id }: LentState): Promise<void> {
      await repository.lentsService.deleteLentById(id);
    },
  }),
};
