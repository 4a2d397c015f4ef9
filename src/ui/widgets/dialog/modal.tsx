import { clsx } from 'clsx';
import { type CSSProperties, type ReactNode, useContext, useEffect, useEffectEvent } from 'react';
import { EntryContext, useClose, useIsOnTop } from '#/app/entry';
import css from '#/ui/widgets/dialog/modal.module.css';

type Props = {
  /** Where it stands, and so from where it comes. */
  place: 'center' | 'right' | 'bottom' | 'everywhere';
  /** What screen readers call it: a text, or the id of its title. */
  label?: string | undefined;
  titleId?: string | undefined;
  /** The id of what it asks or says, which is read out after its name. */
  messageId?: string | undefined;
  closesOnTapBeside?: boolean;
  style?: CSSProperties;
  children: ReactNode;
};

/**
 * What all frames of dialogs share: they come and go above the dimmed page, and close with the escape
 * key. That they have the focus, and nothing below them can be reached, is the business of the stack.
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
    // Not only in the dialog: what had the focus there may be gone.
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
