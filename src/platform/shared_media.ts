import { browserPage } from '#/platform/page';

/**
 * Photos that another application shared into this one. The phone posts them to the service
 * worker, which keeps each one in this cache under the path followed by an id.
 */
export const SHARED_MEDIA_CACHE = 'shared-media';
export const SHARED_MEDIA_PATH = '/shared-media/';
/** The header with the photo's name, by which the user knows it. */
export const SHARED_MEDIA_NAME = 'photo-name';
/** Stands in the address at which the application opens when there was no room for them. */
export const SHARED_MEDIA_LOST = '#photos-lost';
/** The local storage has this key from before the photos are drawn until the page has survived that. */
const TRIED = 'shared-media-tried';
/** In milliseconds; drawing them takes less. */
const TIME_TO_DRAW = 10_000;

/**
 * The first bytes of what cameras and screenshots make. Any web page can post files here, and they are drawn at
 * each start: an SVG could keep the browser busy for ever.
 */
const photoTypes: readonly (readonly [type: string, start: RegExp])[] = [
  ['image/jpeg', /^\xff\xd8\xff/],
  ['image/png', /^\x89PNG/],
  ['image/gif', /^GIF8/],
  ['image/webp', /^RIFF.{4}WEBP/s],
  ['image/avif', /^.{4}ftypavi[fs]/s],
  ['image/heic', /^.{4}ftyp(he|mif1|msf1)/s],
];

export type SharedMedia = Readonly<{
  /**
   * The photos that arrived since the last `forget`. What is no photo comes without its content. Fails if there was
   * no room to store them, or if the last page that read them broke down.
   */
  read(): Promise<File[]>;
  /** The page that shows them still answers. */
  survived(): void;
  /** One of them, or all. */
  forget(photo?: File): Promise<void>;
}>;

/** Where the photos that were read wait. */
const places = new WeakMap<File, Request>();

export const browserSharedMedia: SharedMedia = {
  async read() {
    if (location.hash === SHARED_MEDIA_LOST) {
      history.replaceState(history.state, '', location.pathname);
      throw new DOMException('There was no room for the photos', 'QuotaExceededError');
    }
    if (!(await caches.has(SHARED_MEDIA_CACHE))) return [];
    if (localStorage.getItem(TRIED)) {
      await browserSharedMedia.forget();
      throw new DOMException('The last start did not survive the photos', 'UnreadablePictureError');
    }
    // A page that is being replaced runs on for a moment after it was hidden. Nothing would remove its mark then, and
    // the next page would delete the photos.
    if (browserPage.isVisible()) localStorage.setItem(TRIED, 'yes');
    // A page that hangs or has crashed comes to neither.
    browserPage.onHidden(browserSharedMedia.survived);
    setTimeout(browserSharedMedia.survived, TIME_TO_DRAW);
    const cache = await caches.open(SHARED_MEDIA_CACHE);
    const files: File[] = [];
    for (const request of await cache.keys()) {
      const response = await cache.match(request);
      if (!response) continue;
      const name = decodeURIComponent(response.headers.get(SHARED_MEDIA_NAME) ?? '');
      const photo = await toPhoto(await response.blob(), name);
      places.set(photo, request);
      files.push(photo);
    }
    return files;
  },

  survived: () => localStorage.removeItem(TRIED),

  async forget(photo) {
    if (photo) {
      const place = places.get(photo);
      if (place) await (await caches.open(SHARED_MEDIA_CACHE)).delete(place);
      return;
    }
    await caches.delete(SHARED_MEDIA_CACHE);
    browserSharedMedia.survived();
  },
};

/** The sender may claim any type. */
async function toPhoto(file: Blob, name: string): Promise<File> {
  const start = String.fromCharCode(...new Uint8Array(await file.slice(0, 12).arrayBuffer()));
  const [type] = photoTypes.find(([, pattern]) => pattern.test(start)) ?? [];
  return type ? new File([file], name, { type }) : new File([], name);
}

export class MemorySharedMedia implements SharedMedia {
  files: File[] = [];

  async read(): Promise<File[]> {
    return this.files;
  }

  survived(): void {}

  async forget(photo?: File): Promise<void> {
    this.files = photo ? this.files.filter(file => file !== photo) : [];
  }
}
