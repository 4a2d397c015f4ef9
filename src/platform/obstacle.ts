/** Why the user's data cannot be kept here at all. */
export type Obstacle = 'INSECURE' | 'OLD_BROWSER' | 'STORAGE_DENIED';

export function findObstacle(): Obstacle | null {
  // Browsers keep their storage from pages that came by plain http, unless from this very device.
  if (!isSecureContext) return 'INSECURE';
  const canStore =
    'getDirectory' in (navigator.storage ?? {}) &&
    'locks' in navigator &&
    'BroadcastChannel' in globalThis;
  return canStore ? null : 'OLD_BROWSER';
}

/** Some browsers refuse it in private mode, or where the user blocks site data. */
export const isStorageDenied = (): Promise<boolean> =>
  navigator.storage.getDirectory().then(
    () => false,
    () => true,
  );
