/**
 * Photos that another application shared into this one. The phone posts them to the service
 * worker, which keeps each one in this cache under the path followed by its number.
 */
export const SHARED_MEDIA_CACHE = 'shared-media';
export const SHARED_MEDIA_PATH = '/shared-media/';
/** The header with the photo's name, by which the user knows it. */
export const SHARED_MEDIA_NAME = 'photo-name';
/** Stands in the address at which the application opens when there was no room for them. */
export const SHARED_MEDIA_LOST = '#photos-lost';

export type SharedMedia = Readonly<{
  /** The photos that arrived since the last `forget`. Fails if there was no room to store them. */
  read(): Promise<File[]>;
  forget(): Promise<void>;
}>;

export const browserSharedMedia: SharedMedia = {
  async read() {
    if (location.hash === SHARED_MEDIA_LOST) {
      history.replaceState(history.state, '', location.pathname);
      throw new DOMException('There was no room for the photos', 'QuotaExceededError');
    }
    if (!(await caches.has(SHARED_MEDIA_CACHE))) return [];
    const cache = await caches.open(SHARED_MEDIA_CACHE);
    const files: File[] = [];
    for (const request of await cache.keys()) {
      const response = await cache.match(request);
      const photo = await response?.blob();
      const name = decodeURIComponent(response?.headers.get(SHARED_MEDIA_NAME) ?? '');
      if (photo) files.push(new File([photo], name, { type: photo.type }));
    }
    return files;
  },

  async forget() {
    await caches.delete(SHARED_MEDIA_CACHE);
  },
};

export class MemorySharedMedia implements SharedMedia {
  files: File[] = [];

  async read(): Promise<File[]> {
    return this.files;
  }

  async forget(): Promise<void> {
    this.files = [];
  }
}
