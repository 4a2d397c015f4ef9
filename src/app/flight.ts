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
 * Called with the header of a page, before anybody has seen it. If it shows a picture that was tapped,
 * that flies there. Returns what lets it fly back while the page is being removed.
 */
export function flyTo(header: HTMLElement | null): (() => void) | undefined {
  const tap = lastTap;
  // One that is opened ahead lies within the page that was tapped, and nobody sees it.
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
    // Then the page below can be seen again, if it is the one that shows now.
    queueMicrotask(() => isSeen(row) && fly(start, row, tap.layer));
  };
}

function findPictures({ control }: Tap, header: HTMLElement) {
  // Behind the header's picture may lie the same one, out of focus.
  const picture = [...header.querySelectorAll<HTMLElement>('[data-tag]')].at(-1);
  const row = control.querySelector<HTMLElement>(`[data-tag="${picture?.dataset.tag}"]`);
  return [row, picture] as const;
}

function isSeen(picture: HTMLElement): boolean {
  const { top, bottom, left, right, width } = picture.getBoundingClientRect();
  const isOnScreen = bottom > 0 && right > 0 && top < innerHeight && left < innerWidth;
  return width > 0 && isOnScreen && getComputedStyle(picture).visibility === 'visible';
}

/** Some browsers move the pages themselves, under the finger that goes back. */
const hasShownWayBack = () =>
  window.event instanceof PopStateEvent && window.event.hasUAVisualTransition;

/**
 * A copy flies, above all that would cut it off, and only by a transformation: that costs a slow phone
 * nothing while it draws the rest.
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
