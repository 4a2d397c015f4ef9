import { type RefObject, useLayoutEffect, useRef } from 'react';
import css from '#/app/layers.module.css';

/** Text fields are none of them: to give one the focus would open a phone's keyboard. */
const controls = 'a[href], button, [tabindex="0"], input:read-only';

/** Something in a box, and where it stands there. */
type Place = Readonly<{ element: Element; box: Element; position: number }>;

/**
 * Who uses the keyboard or a screen reader never falls out of the page. The browser takes the focus from
 * what is covered or taken away; here it comes back to where it was, or else to what stands there now. A
 * page that opens begins with its heading, and a dialog with itself, unless one of its fields is ready to
 * be filled in.
 */
export function useFocusAgain(view: RefObject<HTMLElement | null>, covered: boolean): void {
  /** What had the focus last, and all that it stands in, from the inside out. */
  const left = useRef<readonly Place[]>([]);
  useLayoutEffect(() => {
    const part = view.current;
    const layer = part?.closest(`.${css.layer}`);
    if (covered || !part || !layer) return;
    const take = () => {
      const { activeElement } = document;
      if (layer.contains(activeElement) && !activeElement?.closest('[inert]')) return;
      if (focusPlace(left.current) || focusStart(layer)) return;
      // The code of the page is still on its way.
      observer.observe(layer, { childList: true, subtree: true });
    };
    const observer = new MutationObserver(() => {
      if (!left.current[0]?.element.isConnected) take();
    });
    const note = ({ target }: Event) => {
      left.current = placesOf(target as Element, part);
      observer.disconnect();
      for (const { box } of left.current) observer.observe(box, { childList: true });
    };
    // Some browsers give buttons no focus when they are tapped.
    const tapped = ({ target }: Event) => {
      if (document.activeElement === document.body) focus((target as Element).closest(controls));
    };
    part.addEventListener('focusin', note);
    part.addEventListener('click', tapped);
    take();
    return () => {
      part.removeEventListener('click', tapped);
      part.removeEventListener('focusin', note);
      observer.disconnect();
    };
  }, [view, covered]);
}

function placesOf(focused: Element, part: Element): readonly Place[] {
  const places: Place[] = [];
  let element = focused;
  while (element !== part && element.parentElement) {
    const box = element.parentElement;
    places.push({ element, box, position: [...box.children].indexOf(element) });
    element = box;
  }
  return places;
}

/** The control itself, the one that has moved up into its place, or the one before. */
function focusPlace(places: readonly Place[]): boolean {
  const control = places[0]?.element;
  if (!control?.matches(controls)) return false;
  if (focus(control)) return true;
  // What stands in a bar has nothing to do with its neighbours.
  const end = places.findIndex(({ box }) => box.matches('header, footer, main'));
  return places.slice(0, end < 0 ? undefined : end).some(({ box, position }) => {
    const neighbours = [box.children[position], box.children[position - 1]];
    return neighbours.some(
      each => each && [each, ...each.querySelectorAll(controls)].some(focusControl),
    );
  });
}

/** The heading of a page, or a dialog as a whole. */
function focusStart(layer: Element): boolean {
  const start = layer.querySelector<HTMLElement>('[role=dialog], h1');
  if (start) start.tabIndex = -1;
  return focus(start);
}

const focusControl = (element: Element) => element.matches(controls) && focus(element);

function focus(element: Element | null): boolean {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
  return element !== null && document.activeElement === element;
}
