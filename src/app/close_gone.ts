import type { App } from '#/app/app';
import { isPage, isView, type PageContent } from '#/app/page';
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
    if (content.route === route && idOf(content) === id) navigator.pop(null, entry.id);
    return;
  }
}

/** The page with everybody's plays has no player. */
function idOf({ route, about }: PageContent): number | null | undefined {
  const subject = about as { id: number; game: GameState } | null;
  // A play or a campaign has a game, too.
  return route === '/game' ? subject?.game.id : subject?.id;
}
