import { createContext, useContext, useRef, useState, useSyncExternalStore } from 'react';
import { STEP_BACK, useApp } from '#/app/app';

/** The page or dialog in which a view stands. */
type EntryView = Readonly<{
  /** The entry has been closed and is fading out. */
  closing: boolean;
  /**
   * The element in which the entry is drawn. Menus and other layers that the entry opens are drawn in it,
   * too.
   */
  layer: HTMLElement | null;
}>;

export const EntryContext = createContext<EntryView>({
  closing: false,
  layer: null,
});

/** The id of a page that is prepared out of sight. */
export const notOnStack = 0;

/**
 * The id of the page or dialog in which a view stands. Most views need only that, and with `EntryContext` they
 * would be drawn again when the page closes.
 */
export const EntryIdContext = createContext(notOnStack);

/** False while something covers the page or dialog, and while it closes. */
export function useIsOnTop(): boolean {
  const { navigator } = useApp();
  const id = useContext(EntryIdContext);
  return useSyncExternalStore(navigator.subscribe, () => navigator.stack.at(-1)?.id === id);
}

/** Closes the page or dialog in which it is called. */
export function useClose(): () => void {
  const { navigator } = useApp();
  const id = useContext(EntryIdContext);
  return () => navigator.leave(id);
}

/** Whether a menu within a page is open. The back gesture closes the menu, and not the page. */
export function useMenuOpen(): readonly [open: boolean, setOpen: (open: boolean) => void] {
  const { navigator } = useApp();
  const [shown, setShown] = useState(false);
  const isOpen = useRef(false);
  const setOpen = (open: boolean) => {
    // A second tap while the menu fades away must not close the page as well.
    if (open === isOpen.current) return;
    isOpen.current = open;
    if (!open) return navigator.pop();
    setShown(true);
    void navigator.push(STEP_BACK).then(() => {
      isOpen.current = false;
      setShown(false);
    });
  };
  return [shown, setOpen];
}
