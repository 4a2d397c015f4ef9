import type { App } from '#/app/app';
import { isPage, isView } from '#/app/page';
import { subjects } from '#/app/subjects';
import type { GameState } from '#/models/game_state';

/**
 * Closes the page about something that was deleted elsewhere, with the dialogs and tools that belong to
 * it. While it lies below other pages it stays, and finds out when it shows again.
 */
export function closeGone(
  { navigator }: App,
  route: '/game' | '/play' | '/player' | '/location' | '/metting' | '/league' | '/campaign',
  id: number,
): void {
  for (const entry of navigator.stack.filter(isView).reverse()) {
    const { content } = entry;
    if (!isPage(content) || !(content.route in subjects)) continue;
    if (content.route === route && idOf(content.about) === id) navigator.pop(null, entry.id);
    return;
  }
}

/** The page of everybody's plays is about nobody, that of a game also knows where the game is from. */
function idOf(about: unknown): number | null | undefined {
  const { id, game } = (about ?? {}) as { id?: number; game?: GameState };
  return game ? game.id : id;
}
