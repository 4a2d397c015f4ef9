import { type ReactNode, useContext, useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { EntryContext } from '#/app/entry';
import { readable } from '#/res/res_theme';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';

const slide = '200ms linear';

/**
 * A label at the bottom of a list, like the number of games in it. It makes room while the user
 * scrolls down and comes back on the way up. It is the last child of the list's box, or of the
 * column that ends with the list.
 */
export function LabelTransition({ onTap, children }: { onTap: () => void; children: ReactNode }) {
  const shown = useScrolledUp();
  return (
    <Box sx={{ position: 'sticky', bottom: 0, height: 0, zIndex: 1 }}>
      <Box
        sx={{
          position: 'absolute',
          bottom: 0,
          left: '50%',
          translate: '-50%',
          overflow: 'hidden',
          pb: 2.5,
          // Long texts in large letters take two lines.
          width: 'max-content',
          maxWidth: '100%',
          pointerEvents: 'none',
        }}
      >
        <ButtonBase
          onClick={onTap}
          sx={{
            minHeight: 48,
            px: 2,
            gap: 0.5,
            borderRadius: 6,
            bgcolor: theme => readable(theme, theme.palette.primary.main),
            typography: 'normal',
            color: 'background.default',
            pointerEvents: 'auto',
            // It stays visible while it slides away, but no longer than its page does.
            transition: `translate ${slide}, visibility ${shown ? '0s' : slide}`,
            ...(!shown && { translate: '0 calc(100% + 20px)', visibility: 'hidden' }),
            '@starting-style': { translate: '0 calc(100% + 20px)' },
            '@media (prefers-reduced-motion: reduce)': { transition: 'none' },
          }}
        >
          {children}
        </ButtonBase>
      </Box>
    </Box>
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
      // What is got ready out of sight may scroll as well.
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
