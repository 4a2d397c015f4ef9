import { wantsLessMotion } from '#/app/less_motion';

/** In milliseconds. */
const duration = 250;
/**
 * After a longer wait, the user looks for the content of the page, and the flying picture would only
 * distract.
 */
const patience = 500;

type Tap = Readonly<{ control: Element; layer: HTMLElement; time: number }>;

let lastTap: Tap | null = null;

/** Remembers from where a picture can fly to the page that the tap opens. */
export function noteTap(target: Element, layer: HTMLElement): void {
  const control = target.closest('button, [role=button]');
  lastTap = control && { control, layer, time: performance.now() };
}

/**
 * Called with the header of a page before it is visible. If the header shows the picture that was tapped, the
 * picture flies there. Returns a function that lets it fly back when the page is removed.
 */
export function flyTo(header: HTMLElement | null): (() => void) | undefined {
  const tap = lastTap;
  // A page that is opened ahead is drawn inside the page that was tapped, and is not visible.
  if (!header || tap?.layer.contains(header)) return;
  lastTap = null;
  const layers = [...(tap?.layer.parentElement?.children ?? [])];
  const page = layers.find(layer => layer.contains(header));
  if (!tap || !page) return;
  const [from, to] = findPictures(tap, header);
  if (from && to && performance.now() - tap.time < patience) {
    fly(from.getBoundingClientRect(), to, page);
  }
  return () => {
    const [row, picture] = findPictures(tap, header);
    if (!row || !picture || !isSeen(picture) || hasShownWayBack()) return;
    const start = picture.getBoundingClientRect();
    // After this task, the page below is visible again, unless another one covers it.
    queueMicrotask(() => isSeen(row) && fly(start, row, tap.layer));
  };
}

function findPictures({ control }: Tap, header: HTMLElement) {
  // The header may show the same picture a second time, blurred, as its background.
  const picture = [...header.querySelectorAll<HTMLElement>('[data-tag]')].at(-1);
  const row = control.querySelector<HTMLElement>(`[data-tag="${picture?.dataset.tag}"]`);
  return [row, picture] as const;
}

function isSeen(picture: HTMLElement): boolean {
  const { top, bottom, left, right, width } = picture.getBoundingClientRect();
  const isOnScreen = bottom > 0 && right > 0 && top < innerHeight && left < innerWidth;
  return width > 0 && isOnScreen && getComputedStyle(picture).visibility === 'visible';
}

/** Some browsers animate the back gesture themselves. */
const hasShownWayBack = () =>
  window.event instanceof PopStateEvent && window.event.hasUAVisualTransition;

/**
 * A copy of the picture flies above everything that would clip it. Only its transformation changes, which
 * even a slow phone can animate while it draws the page.
 */
function fly(start: DOMRect, picture: HTMLElement, layer: Element): void {
  if (wantsLessMotion()) return;
  const { left, top, width, height } = picture.getBoundingClientRect();
  const copy = picture.cloneNode(true) as HTMLElement;
  copy.ariaHidden = 'true';
  for (const image of copy.querySelectorAll('img')) image.decoding = 'sync';
  Object.assign(copy.style, {
    position: 'fixed',
    left: `${left}px`,
    top: `${top}px`,
    width: `${width}px`,
    height: `${height}px`,
    zIndex: 10,
    pointerEvents: 'none',
  });
  layer.append(copy);
  const x = start.left + start.width / 2 - left - width / 2;
  const y = start.top + start.height / 2 - top - height / 2;
  const scale = Math.max(start.width / width, start.height / height);
  const flight = copy.animate(
    { transform: [`translate(${x}px, ${y}px) scale(${scale})`, 'none'] },
    { duration, easing: 'ease' },
  );
  picture.style.opacity = '0';
  flight.onfinish = flight.oncancel = () => {
    picture.style.opacity = '';
    copy.remove();
  };
}
