/** Why the user's data cannot be kept here at all. */
export type Obstacle = 'INSECURE' | 'OLD_BROWSER';

export function findObstacle(): Obstacle | null {
  // Browsers keep their storage from pages that came by plain http, unless from this very device.
  if (!isSecureContext) return 'INSECURE';
  const canStore =
    'getDirectory' in (navigator.storage ?? {}) &&
    'locks' in navigator &&
    'BroadcastChannel' in globalThis;
  return canStore ? null : 'OLD_BROWSER';
}
