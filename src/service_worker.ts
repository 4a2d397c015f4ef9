/// <reference lib="webworker" />
import { cleanupOutdatedCaches, precacheAndRoute } from 'workbox-precaching';
import {
  SHARED_MEDIA_CACHE,
  SHARED_MEDIA_LOST,
  SHARED_MEDIA_NAME,
  SHARED_MEDIA_PATH,
} from '#/platform/shared_media';

declare const self: ServiceWorkerGlobalScope;

// The whole application is there offline after the first visit.
cleanupOutdatedCaches();
precacheAndRoute(self.__WB_MANIFEST);

// The new version starts when the user says so.
self.addEventListener('message', event => {
  if (event.data?.type === 'SKIP_WAITING') void self.skipWaiting();
});

self.addEventListener('fetch', event => {
  const { pathname } = new URL(event.request.url);
  if (event.request.method === 'POST' && pathname === '/share-target') {
    event.respondWith(
      keepSharedPhotos(event.request).then(
        () => Response.redirect('/', 303),
        () => Response.redirect(`/${SHARED_MEDIA_LOST}`, 303),
      ),
    );
  }
});

/** Photos that another application hands over wait here until the application is open. */
async function keepSharedPhotos(request: Request): Promise<void> {
  const photos = (await request.formData()).getAll('photos').filter(photo => photo instanceof File);
  const cache = await caches.open(SHARED_MEDIA_CACHE);
  for (const photo of photos) {
    const headers = {
      'content-type': photo.type,
      [SHARED_MEDIA_NAME]: encodeURIComponent(photo.name),
    };
    await cache.put(`${SHARED_MEDIA_PATH}${crypto.randomUUID()}`, new Response(photo, { headers }));
  }
}
