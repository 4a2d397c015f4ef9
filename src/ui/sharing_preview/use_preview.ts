import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useFileAddress } from '#/ui/widgets/pictures/use_file_address';

/**
 * The address of a photo's still copy, which takes a moment. `shape`, its width / height, is known before, so that its
 * place can be kept.
 */
export function usePreview(photo: File) {
  const { images } = useApp();
  const original = useFileAddress(photo);
  const [shape, setShape] = useState<string>();
  const [preview, setPreview] = useState<Blob | null>(null);
  const [isUnreadable, setUnreadable] = useState(false);
  useEffect(() => {
    if (!original) return;
    // Outside the page, the browser reads the size of a picture without drawing it.
    const image = new Image();
    image.onload = () => setShape(`${image.naturalWidth} / ${image.naturalHeight}`);
    image.src = original;
  }, [original]);
  useEffect(() => {
    const page = new AbortController();
    images.createPreview(photo, page.signal).then(setPreview, () => setUnreadable(true));
    return () => page.abort();
  }, [images, photo]);
  return { address: useFileAddress(preview), shape, isUnreadable };
}
