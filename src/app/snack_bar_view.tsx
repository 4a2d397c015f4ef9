/*
 * Draws the message at the front of the `SnackBars` queue and takes it out again when its time is
 * up, its button is pressed or its page is no longer the one shown. `SnackBarView` follows the
 * queue and mounts a fresh `Message` for each showing, which holds the timer, the focus and the
 * position for that showing. `Message` also follows the navigator's stack, because pages and
 * dialogs that open or close meanwhile decide whether it may stay and where it lies.
 */
import { clsx } from 'clsx';
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { type App, STEP_BACK, useApp } from '#/app/app';
import { isPage } from '#/app/page';
import css from '#/app/snack_bar_view.module.css';
import type { SnackBar } from '#/app/snack_bars';
import { groundOfText } from '#/extensions/color';
import { Button } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Shows the messages, one after the other. */
export function SnackBarView() {
  const { snackBars } = useApp();
  const current = useSyncExternalStore(snackBars.subscribe, () => snackBars.current);
  if (!current) return null;
  // The key is the count and not the text, so a message that is shown again is mounted anew: its
  // time starts from zero and it is placed above the dialogs open by then.
  return <Message key={snackBars.shown} message={current} close={() => snackBars.close(current)} />;
}

function Message({ message, close }: { message: SnackBar; close: () => void }) {
  const { text, color, icon, action, milliseconds = 4000, page } = message;
  const { navigator } = useApp();
  const stack = useSyncExternalStore(navigator.subscribe, () => navigator.stack);
  const isCovered = useIsCovered(stack);
  // Dialogs on top do not count: with page 3 and dialog 5 on the stack this is 3, and a message of
  // page 3 stays.
  const shownPage = stack.findLast(({ content }) => content !== STEP_BACK && isPage(content))?.id;
  const isLeft = page !== undefined && page !== shownPage;
  const [isHeld, setHeld] = useState(false);
  // `close` is a new function at every drawing. As an effect event it stays out of the
  // dependencies, so that drawing again does not restart the timer.
  const end = useEffectEvent(close);
  useEffect(() => {
    // A message must not disappear while somebody touches it or has the focus on its button.
    if (isHeld) return;
    // Letting go starts the full time again: a message held after 3 of its 4 seconds stays for
    // another 4.
    const timer = setTimeout(end, milliseconds);
    return () => clearTimeout(timer);
  }, [isHeld, milliseconds]);
  // The queue must not change during drawing, so the message leaves it here, and the `return null`
  // below hides it until then. It does not come back when the user returns to its page.
  useEffect(() => {
    if (isLeft) end();
  }, [isLeft]);
  /** What had the focus before the button of the message took it. */
  const before = useRef<EventTarget | null>(null);
  const run = () => {
    // This has to come before closing, which removes the focused button and would leave the focus
    // nowhere. `before` is null if nothing had the focus.
    if (before.current instanceof HTMLElement) before.current.focus({ preventScroll: true });
    // Closing comes before the action, because `close` ignores a message that is not at the front,
    // and the action may show another one that takes its place.
    close();
    action?.run();
  };
  if (isLeft) return null;
  return (
    <div
      role="alert"
      className={clsx(css.message, isCovered && css.covered)}
      style={groundOfText(color)}
      onPointerEnter={() => setHeld(true)}
      onPointerLeave={() => setHeld(false)}
      onFocus={({ relatedTarget }) => {
        before.current = relatedTarget;
        setHeld(true);
      }}
      onBlur={() => setHeld(false)}
    >
      {icon && <Icon name={icon} size={20} />}
      <div className={css.text}>{text}</div>
      {action && (
        <Button color="inherit" className={css.action} onClick={run}>
          {action.label}
        </Button>
      )}
    </div>
  );
}

/** A dialog that was opened after the message needs this place for its buttons. */
function useIsCovered(stack: App['navigator']['stack']): boolean {
  // Kept from the first drawing, so that later entries can be told by their higher ids. With 4 as
  // the newest, a dialog 5 covers the message, but a page 5 does not.
  const [newest] = useState(stack.at(-1)?.id ?? 0);
  return stack.some(({ id, content }) => id > newest && content !== STEP_BACK && !isPage(content));
}
