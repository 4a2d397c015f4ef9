import { registerSW } from 'virtual:pwa-register';
import type { App } from '#/app/app';
import { blue } from '#/res/hues';

const hour = 3_600_000;
const minute = 60_000;

/**
 * Keeps the delivered application up to date. A new version is offered and never forced: the user
 * may be in the middle of writing something down.
 */
export function offerNewVersions({ snackBars, texts }: App): void {
  let isOffered = false;
  const restart = registerSW({
    onNeedRefresh() {
      // The event comes twice: when the version has been loaded, and when it waits.
      if (isOffered) return;
      isOffered = true;
      snackBars.show({
        text: texts.text('new_version_ready'),
        color: blue[500],
        action: {
          label: texts.text('restart'),
          // At the first visit, the service worker has taken over already, and no version waits.
          run: () => (navigator.serviceWorker.controller ? void restart() : location.reload()),
        },
        // If the user declines, the next start asks again.
        milliseconds: minute,
        yields: true,
      });
    },
    onRegisteredSW: (_, registration) => {
      setInterval(() => registration?.update().catch(() => {}), hour);
    },
  });
}
