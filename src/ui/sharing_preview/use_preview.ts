import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useFileAddress } from '#/ui/widgets/pictures/use_file_address';

/** The address of a photo's still copy, which takes a moment. `shape` is known before: width / height. */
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
    images.createPreview(photo).then(setPreview, () => setUnreadable(true));
  }, [images, photo]);
  return { address: useFileAddress(preview), shape, isUnreadable };
}
