import type { App } from '#/app/app';

/** Shows what another application has shared since the last look. */
export async function openSharedPhotos({ platform, navigator }: App): Promise<void> {
  const photos = await platform.sharedMedia.take();
  if (photos.length > 0) void navigator.push('/sharing-preview', photos);
}
