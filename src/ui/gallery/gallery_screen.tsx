/*
 * Shows the gallery's pictures in a lightbox that fills the page, with actions and a caption for
 * the visible one. Addresses are resolved for the whole list first, and only then is the lightbox
 * mounted. It reports each change of slide through onShown, and that index picks the item for the
 * bar and the caption. This works because getAddresses returns one address per item, in the same
 * order.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import Lightbox, { type ControllerRef } from 'yet-another-react-lightbox';
import Inline from 'yet-another-react-lightbox/plugins/inline';
import Zoom from 'yet-another-react-lightbox/plugins/zoom';
import { wantsLessMotion } from '#/app/less_motion';
import css from '#/ui/gallery/gallery_screen.module.css';
import { Spinner } from '#/ui/widgets/frames/spinner';
import 'yet-another-react-lightbox/styles.css';
import { useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { usePageTitle } from '#/app/page_title';
import { useViewModel } from '#/app/use_view_model';
import { GalleryActions } from '#/ui/gallery/gallery_actions';
import { GalleryCaption } from '#/ui/gallery/gallery_caption';
import { GalleryContainerViewModel } from '#/ui/gallery/viewmodels/gallery_container_view_model';
import { BackButton } from '#/ui/widgets/frames/screen';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The pictures that a page has put into the gallery, one at a time, as large as the screen. */
export function GalleryScreen() {
  const close = useClose();
  usePageTitle(useTexts().text('images'));
  const model = useViewModel(GalleryContainerViewModel);
  const { galleryItems, initialIndex, getAddresses } = model;
  // initialIndex counts only for the first render; afterwards the lightbox moves the index.
  const [index, setIndex] = useState(initialIndex);
  const [addresses, setAddresses] = useState<readonly string[] | null>(null);
  // The void makes the effect return undefined, since React would take a returned promise for a
  // cleanup function.
  useEffect(() => void getAddresses(galleryItems).then(setAddresses), [galleryItems, getAddresses]);
  // Undefined when the index lies outside the list, as with an empty gallery; then neither actions
  // nor caption appear.
  const item = galleryItems[index];
  // Listening in the capture phase sees Escape before the lightbox inside can handle it. The key
  // on GalleryActions remounts the buttons for each picture, so a busy state does not carry over
  // to the next one.
  return (
    <main onKeyDownCapture={({ key }) => key === 'Escape' && close()} className={css.page}>
      {addresses && (
        <Pictures addresses={addresses} initialIndex={initialIndex} onShown={setIndex} />
      )}
      <div className={css.bar}>
        <BackButton onPressed={() => close()} />
        {item && <GalleryActions key={index} item={item} model={model} onDeleted={close} />}
      </div>
      {item?.content && <GalleryCaption content={item.content} />}
    </main>
  );
}

type Props = {
  addresses: readonly string[];
  initialIndex: number;
  onShown: (index: number) => void;
};

/**
 * Every onShown renders the parent and this component again. The memoised slides keep the same
 * array through that, as long as the addresses stay the same.
 */
function Pictures({ addresses, initialIndex, onShown }: Props) {
  const texts = useTexts();
  // So that the arrow keys turn the pictures at once.
  const controller = useRef<ControllerRef>(null);
  useEffect(() => controller.current?.focus(), []);
  // The gallery starts over when it gets another list.
  const slides = useMemo(() => addresses.map(src => ({ src })), [addresses]);
  // With less motion all three durations are 0; otherwise the empty object leaves the library's
  // defaults.
  const still = wantsLessMotion();
  // The arrows need both a mouse and at least two pictures.
  const { matches: hasMouse } = matchMedia('(pointer: fine)');
  // A finger swipes.
  const buttons =
    hasMouse && addresses.length > 1 ? {} : { buttonPrev: nothing, buttonNext: nothing };
  return (
    <Lightbox
      plugins={[Inline, Zoom]}
      slides={slides}
      index={initialIndex}
      on={{ view: ({ index }) => onShown(index) }}
      controller={{ ref: controller }}
      toolbar={{ buttons: [] }}
      carousel={{ finite: true, padding: 0, preload: 1 }}
      animation={still ? { fade: 0, swipe: 0, zoom: 0 } : {}}
      zoom={{ maxZoomPixelRatio: 3 }}
      inline={{ style: { height: '100%' } }}
      labels={{
        Previous: texts.text('previous'),
        Next: texts.text('next'),
        'Photo gallery': texts.text('images'),
        Carousel: texts.text('images'),
        Slide: texts.text('photo'),
        '{index} of {total}': '{index} / {total}',
      }}
      render={{
        ...buttons,
        iconLoading: () => <Spinner size={32} color="inherit" />,
        iconError: () => <Icon name="broken_image" size={48} />,
        buttonZoom: nothing,
      }}
    />
  );
}

/**
 * A render function that returns null removes the library's button.
 */
const nothing = () => null;
