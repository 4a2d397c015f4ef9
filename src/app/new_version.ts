import type { App } from '#/app/app';
import { blue } from '#/res/hues';

const hour = 3_600_000;
const minute = 60_000;

/**
 * Keeps the delivered application up to date. A new version is offered and never forced: the user
 * may be in the middle of writing something down.
 */
export async function offerNewVersions({ snackBars, texts }: App): Promise<void> {
  // The development server has no service worker.
  if (!import.meta.env.PROD) return;
  const registration = await navigator.serviceWorker.register('/service_worker.js');
  setInterval(() => registration.update().catch(() => {}), hour);

  /** Loads the page again once the new version answers for it, or an even newer one. */
  const restart = () => {
    const { waiting } = registration;
    if (!waiting) return location.reload();
    waiting.addEventListener('statechange', restart, { once: true });
    waiting.postMessage({ type: 'SKIP_WAITING' });
  };

  let offered: ServiceWorker | null = null;
  const look = () => {
    const { active, installing, waiting } = registration;
    installing?.addEventListener('statechange', look);
    // At the first visit, the version that waits is that of the page.
    if (!active || !waiting || waiting === offered) return;
    offered = waiting;
    snackBars.show({
      text: texts.text('new_version_ready'),
      color: blue[500],
      action: { label: texts.text('restart'), run: restart },
      // If the user declines, the next start asks again.
      milliseconds: minute,
      yields: true,
    });
  };
  look();
  registration.addEventListener('updatefound', look);
}
