/*
 * Draws a round button that unfolds a menu of actions above it, with a backdrop that closes it.
 * Whether it is open comes from `useMenuOpen`, and the backdrop, the menu and the warning on the
 * button all follow from that. Focus goes into the menu when it appears and back to the round
 * button when an action is chosen or the keyboard closes it.
 */
import { clsx } from 'clsx';
import { type CSSProperties, type KeyboardEvent, type ReactNode, useId, useRef } from 'react';
import { useTexts } from '#/app/app';
import { useMenuOpen } from '#/app/entry';
import type { IconName } from '#/res/res_icons';
import { Badge } from '#/ui/widgets/elements/badge';
import { RoundButton } from '#/ui/widgets/elements/buttons';
import css from '#/ui/widgets/frames/animated_floating_action_button.module.css';
import { moveFocus } from '#/ui/widgets/frames/arrow_keys';
import { Icon } from '#/ui/widgets/pictures/icon';

export type AnimatedButtonContent = Readonly<{
  /**
   * Also the React key of the action, so no two actions of one menu may share it.
   */
  label: string;
  icon: IconName;
  /** Marks what needs the user's attention. */
  warning?: boolean;
  onPressed: () => void;
}>;

type Props = {
  /** From top to bottom. */
  items: readonly AnimatedButtonContent[];
};

/** The round button in the corner of a page that unfolds what can be done there. */
export function AnimatedFloatingActionButton({ items }: Props) {
  const texts = useTexts();
  const id = useId();
  const [open, setOpen] = useMenuOpen();
  const button = useRef<HTMLButtonElement>(null);
  const close = () => setOpen(false);
  const backToButton = () => {
    close();
    // The actions fold away: who comes back from one finds themselves on the button.
    button.current?.focus({ preventScroll: true });
  };
  // The arrow keys lead through it, the tab key on to the page.
  const pressed = (event: KeyboardEvent<HTMLElement>) => {
    // While it is folded, the keys keep their usual effect on the round button.
    if (!open) return;
    // The default of the key is not prevented: Tab moves on from the round button, which has the
    // focus by then, and not from an action that is about to vanish.
    if (event.key === 'Escape' || event.key === 'Tab') return backToButton();
    // They unfold upwards.
    moveFocus(event, [...event.currentTarget.querySelectorAll('button')], ['ArrowDown', 'ArrowUp']);
  };
  // The actions are drawn in reverse, so the order in the document runs upwards from the round
  // button. For items A, B, C it is button, C, B, A: the up arrow leads from the button to C, the
  // down arrow round to A.
  return (
    <>
      {open && <div aria-hidden className={css.backdrop} onClick={close} />}
      <div className={clsx(css.corner, 'hiddenWhileTyping')} onKeyDown={pressed}>
        <RoundButton
          ref={button}
          aria-label={texts.text('more_options')}
          aria-haspopup="menu"
          aria-expanded={open}
          aria-controls={open ? id : undefined}
          onClick={() => setOpen(!open)}
        >
          <Warning shown={!open && items.some(({ warning }) => warning)}>
            <span className={css.icons}>
              <Icon name="menu" />
              <Icon name="close" />
            </span>
          </Warning>
        </RoundButton>
        {open && (
          <div
            ref={focusFirst}
            id={id}
            role="menu"
            aria-label={texts.text('more_options')}
            data-unfolded
            className={css.menu}
          >
            {items.toReversed().map(({ label, icon, warning, onPressed }, position) => (
              <RoundButton
                key={label}
                role="menuitem"
                tabIndex={-1}
                className={css.action}
                style={{ '--position': position } as CSSProperties}
                onClick={() => {
                  // First the focus, then the action: if the action moves the focus itself, that
                  // is not undone here.
                  backToButton();
                  onPressed();
                }}
              >
                <span className={clsx('small', css.label)}>{label}</span>
                <Warning shown={warning}>
                  <Icon name={icon} />
                </Warning>
              </RoundButton>
            ))}
          </div>
        )}
      </div>
    </>
  );
}

/**
 * It stands outside the component so that it stays the same function. React then calls it only
 * when the menu appears and, with null, when it goes; a new function at each drawing would pull
 * the focus back to the first action every time.
 */
const focusFirst = (menu: HTMLElement | null) =>
  menu?.querySelector('button')?.focus({ preventScroll: true });

const Warning = ({
  shown = false,
  children,
}: {
  shown?: boolean | undefined;
  children: ReactNode;
}) =>
  shown ? (
    <Badge
      mark={
        <span className={css.warning}>
          <Icon name="warning" size={12} />
        </span>
      }
    >
      {children}
    </Badge>
  ) : (
    children
  );
