import { clsx } from 'clsx';
import { type CSSProperties, type ReactNode, useContext, useEffect, useEffectEvent } from 'react';
import { EntryContext, useClose, useIsOnTop } from '#/app/entry';
import css from '#/ui/widgets/dialog/modal.module.css';

type Props = {
  /** The place of the dialog, and so the side from which it comes. */
  place: 'center' | 'right' | 'bottom' | 'everywhere';
  /** The name for screen readers: a text, or the id of the title. */
  label?: string | undefined;
  titleId?: string | undefined;
  /** The id of what it asks or says, which is read out after its name. */
  messageId?: string | undefined;
  closesOnTapBeside?: boolean;
  style?: CSSProperties;
  children: ReactNode;
};

/**
 * The frame that all dialogs share: they appear above the dimmed page and close with the escape key. The
 * stack of pages gives them the focus and makes everything below them inert.
 */
export function Modal({
  place,
  label,
  titleId,
  messageId,
  closesOnTapBeside = true,
  style,
  children,
}: Props) {
  const { closing } = useContext(EntryContext);
  const close = useClose();
  const isOnTop = useIsOnTop();
  const leave = useEffectEvent(close);
  useEffect(() => {
    if (!isOnTop) return;
    // On the window, as the focus is nowhere if the focused control has left the dialog.
    const pressed = ({ key, isComposing, repeat }: KeyboardEvent) => {
      if (key === 'Escape' && !isComposing && !repeat) leave();
    };
    addEventListener('keydown', pressed);
    return () => removeEventListener('keydown', pressed);
  }, [isOnTop]);
  return (
    <div className={clsx(css.modal, css[place], closing && css.closing)}>
      <div aria-hidden className={css.backdrop} onClick={() => closesOnTapBeside && close()} />
      <div
        role="dialog"
        aria-modal
        aria-label={titleId ? undefined : label}
        aria-labelledby={titleId}
        aria-describedby={messageId}
        className={css.paper}
        style={style}
      >
        {children}
      </div>
    </div>
  );
}
