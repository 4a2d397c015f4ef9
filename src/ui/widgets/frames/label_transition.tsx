import { clsx } from 'clsx';
import { type ReactNode, useContext, useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { EntryContext } from '#/app/entry';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/frames/label_transition.module.css';

/**
 * A label at the bottom of a list, like the number of games in it. It makes room while the user
 * scrolls down and comes back on the way up. It is the last child of the list's box, or of the
 * column that ends with the list.
 */
export function LabelTransition({ onTap, children }: { onTap: () => void; children: ReactNode }) {
  const shown = useScrolledUp();
  return (
    <div className={css.place}>
      <div className={css.strip}>
        <ButtonBase onClick={onTap} className={clsx('normal', css.label, !shown && css.hidden)}>
          {children}
        </ButtonBase>
      </div>
    </div>
  );
}

/** False from when a list in the same page or dialog is scrolled down until it is scrolled back up. */
function useScrolledUp(): boolean {
  const entry = useContext(EntryContext);
  const { visibility } = useApp();
  const [shown, setShown] = useState(true);
  // Meanwhile other lists were scrolled, and this one begins where it was left.
  useEffect(() => visibility.subscribe(() => setShown(true)), [visibility]);
  useEffect(() => {
    const { layer } = entry;
    const positions = new WeakMap<Element, number>();
    const scrolled = ({ target }: Event) => {
      // Pages that are prepared out of sight may scroll as well.
      if (!(target instanceof Element) || target.closest('[inert]')) return;
      // The list bounces past its ends on some phones.
      const end = target.scrollHeight - target.clientHeight;
      const position = Math.max(0, Math.min(end, target.scrollTop));
      const moved = position - (positions.get(target) ?? 0);
      positions.set(target, position);
      if (moved !== 0) setShown(moved < 0);
    };
    // Scrolling does not bubble, but it can be caught on its way down.
    layer?.addEventListener('scroll', scrolled, { capture: true, passive: true });
    return () => layer?.removeEventListener('scroll', scrolled, { capture: true });
  }, [entry]);
  return shown;
}
