import { type RefObject, useLayoutEffect, useRef } from 'react';
import css from '#/app/layers.module.css';

/** Text fields are left out, as focusing one opens a phone's keyboard. */
const controls = 'a[href], button, [tabindex="0"], input:read-only';

/** An element within a box, and the one that follows it. */
type Place = Readonly<{ element: Element; next: Element | null; box: Element; position: number }>;

/**
 * Keeps the focus in the page. Browsers drop it when the focused element is covered or removed. Here it
 * returns to the same element, or to the one that has taken its place. Only a deletion moves it to a
 * neighbour, as a second press of the enter key must not start something else. New pages start with the focus
 * on their heading, dialogs on themselves, unless a field asks for it.
 */
export function useFocusAgain(view: RefObject<HTMLElement | null>, covered: boolean): void {
  /** The element that had the focus last, followed by all its ancestors. */
  const left = useRef<readonly Place[]>([]);
  useLayoutEffect(() => {
    const part = view.current;
    const layer = part?.closest(`.${css.layer}`);
    if (covered || !part || !layer) return;
    const take = () => {
      const { activeElement } = document;
      if (activeElement && layer.contains(activeElement) && !activeElement.closest('[inert]')) {
        // A control may have taken the focus while the view was being drawn.
        if (part.contains(activeElement)) note(activeElement);
        return;
      }
      if (focusPlace(left.current) || focusStart(layer)) return;
      // The code of the page is still on its way.
      observer.observe(layer, { childList: true, subtree: true });
    };
    const observer = new MutationObserver(() => {
      if (!left.current[0]?.element.isConnected) take();
    });
    const note = (focused: Element) => {
      left.current = placesOf(focused, part);
      observer.disconnect();
      for (const { box } of left.current) observer.observe(box, { childList: true });
    };
    // Some browsers give buttons no focus when they are tapped.
    const tapped = ({ target }: Event) => {
      if (document.activeElement === document.body) focus((target as Element).closest(controls));
    };
    const received = ({ target }: Event) => note(target as Element);
    part.addEventListener('focusin', received);
    part.addEventListener('click', tapped);
    take();
    return () => {
      part.removeEventListener('click', tapped);
      part.removeEventListener('focusin', received);
      observer.disconnect();
    };
  }, [view, covered]);
}

function placesOf(focused: Element, part: Element): readonly Place[] {
  const places: Place[] = [];
  let element = focused;
  while (element !== part && element.parentElement) {
    const box = element.parentElement;
    const position = [...box.children].indexOf(element);
    places.push({ element, next: element.nextElementSibling, box, position });
    element = box;
  }
  return places;
}

/** Focuses the control itself, its replacement, or the neighbour of a deleted one. */
function focusPlace(places: readonly Place[]): boolean {
  const control = places[0]?.element;
  if (!control?.matches(`${controls}, [tabindex="-1"]`)) return false;
  if (focus(control)) return true;
  const gone = places.findLast(({ element }) => !element.isConnected);
  const instead = gone?.box.children[gone.position];
  if (instead && instead !== gone.next) return focusWithin(instead) || focusItself(instead);
  // Controls in a bar are no neighbours of the content beside it.
  const end = places.findIndex(({ box }) => box.matches('header, footer, main'));
  return places.slice(0, end < 0 ? undefined : end).some(({ box, position }) => {
    const neighbours = [box.children[position], box.children[position - 1]];
    return neighbours.some(each => each && focusWithin(each));
  });
}

/** The heading of a page, or a dialog as a whole. */
function focusStart(layer: Element): boolean {
  return focusItself(layer.querySelector('[role=dialog], h1'));
}

const focusWithin = (part: Element): boolean =>
  [part, ...part.querySelectorAll(controls)].some(each => each.matches(controls) && focus(each));

/** For elements that are no controls. */
function focusItself(element: Element | null): boolean {
  if (element instanceof HTMLElement) element.tabIndex = -1;
  return focus(element);
}

function focus(element: Element | null): boolean {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
  return element !== null && document.activeElement === element;
}
