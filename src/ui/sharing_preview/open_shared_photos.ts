import type { App } from '#/app/app';

/** Shows what another application has shared, and again after a reload, until the user is done. */
export async function openSharedPhotos({ platform, navigator }: App): Promise<void> {
  const photos = await platform.sharedMedia.read();
  if (photos.length === 0) return;
  await navigator.push('/sharing-preview', photos);
  await platform.sharedMedia.forget();
}
