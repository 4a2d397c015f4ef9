import type { App } from '#/app/app';
import { isPage, isView } from '#/app/page';
import { subjects } from '#/app/subjects';

/**
 * Closes the page about something that was deleted elsewhere, with the dialogs and tools that belong to
 * it. While it lies below other pages it stays, and finds out when it shows again.
 */
export function closeGone(
  { navigator }: App,
  route: '/play' | '/metting' | '/league' | '/campaign',
  id: number,
): void {
  for (const entry of navigator.stack.filter(isView).reverse()) {
    const { content } = entry;
    if (!isPage(content) || !(content.route in subjects)) continue;
    const { id: shown } = content.about as { id?: unknown };
    if (content.route === route && shown === id) navigator.pop(null, entry.id);
    return;
  }
}
