import { type KeyboardEvent, useContext, useLayoutEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { useTexts } from '#/app/app';
import { EntryContext, useMenuOpen } from '#/app/entry';
import type { IconName } from '#/res/res_icons';
import { ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { moveFocus } from '#/ui/widgets/frames/arrow_keys';
import css from '#/ui/widgets/frames/custom_popup_menu.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type CustomPopupMenuItem = Readonly<{ title: string; run: () => void }>;

type Props = {
  items: readonly CustomPopupMenuItem[];
  /** Three dots unless given; then with a name for it. */
  icon?: IconName;
  label?: string;
};

/** A button at the end of a row or of a page's bar, with what can be done there. */
export function CustomPopupMenu({ items, icon = 'more_vert', label }: Props) {
  const texts = useTexts();
  const { layer } = useContext(EntryContext);
  const button = useRef<HTMLButtonElement>(null);
  const [open, setOpen] = useMenuOpen();
  const name = label ?? texts.text('more_options');
  const close = () => {
    setOpen(false);
    button.current?.focus({ preventScroll: true });
  };
  return (
    <>
      <IconButton
        ref={button}
        color="inherit"
        aria-label={name}
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={() => setOpen(true)}
      >
        <Icon name={icon} />
      </IconButton>
      {open &&
        layer &&
        createPortal(
          <Menu name={name} items={items} below={button.current} close={close} />,
          // Screen readers leave out what stands beside an open dialog.
          button.current?.closest('[role=dialog]') ?? layer,
        )}
    </>
  );
}

type MenuProps = {
  name: string;
  items: readonly CustomPopupMenuItem[];
  below: HTMLElement | null;
  close: () => void;
};

/** The room that is left between the menu and the edges of the screen. */
const margin = 16;

function Menu({ name, items, below, close }: MenuProps) {
  const menu = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const box = menu.current;
    if (!box || !below) return;
    const { left, bottom } = below.getBoundingClientRect();
    const within = (start: number, size: number, room: number) =>
      `${Math.max(margin, Math.min(start, room - size - margin))}px`;
    box.style.left = within(left, box.offsetWidth, innerWidth);
    box.style.top = within(bottom, box.offsetHeight, innerHeight);
    box.querySelector('button')?.focus({ preventScroll: true });
  }, [below]);
  const pressed = (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === 'Escape' || event.key === 'Tab') {
      event.preventDefault();
      event.stopPropagation();
      return close();
    }
    const controls = [...event.currentTarget.querySelectorAll('button')];
    moveFocus(event, controls, ['ArrowUp', 'ArrowDown']);
  };
  return (
    // It stands beside the page, not in it: screen readers say where they are.
    <section aria-label={name} className={css.cover}>
      <div aria-hidden className={css.beside} onClick={close} />
      <div ref={menu} role="menu" tabIndex={-1} onKeyDown={pressed} className={css.menu}>
        {items.map(({ title, run }) => (
          <ButtonBase
            key={title}
            role="menuitem"
            tabIndex={-1}
            className={css.item}
            onClick={() => {
              close();
              run();
            }}
          >
            {title}
          </ButtonBase>
        ))}
      </div>
    </section>
  );
}
