import { Menu, MenuItem } from '@mui/material';
import { useContext, useRef, useState } from 'react';
import { useTexts } from '#/app/app';
import { EntryContext, useMenuOpen } from '#/app/entry';
import type { IconName } from '#/res/res_icons';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

export type CustomPopupMenuItem = Readonly<{ title: string; run: () => void }>;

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
  const anchor = useRef<HTMLButtonElement>(null);
  const [open, setOpen] = useMenuOpen();
  // Each row of a list has one, and few are ever opened.
  const [wasOpen, setWasOpen] = useState(false);
  if (open && !wasOpen) setWasOpen(true);
  const close = () => setOpen(false);
  const name = label ?? texts.text('more_options');
  return (
    <>
      <IconButton
        ref={anchor}
        color="inherit"
        aria-label={name}
        aria-haspopup="menu"
        aria-expanded={open}
        onClick={() => setOpen(true)}
      >
        <Icon name={icon} />
      </IconButton>
      {wasOpen && (
        <Menu
          open={open}
          anchorEl={() => anchor.current}
          onClose={close}
          container={layer}
          // It stands beside the page, not in it: screen readers say where they are.
          slotProps={{ root: { role: 'region', 'aria-label': name } }}
        >
          {items.map(({ title, run }) => (
            <MenuItem
              key={title}
              onClick={() => {
                close();
                run();
              }}
              sx={{ minHeight: 48, whiteSpace: 'normal' }}
            >
              {title}
            </MenuItem>
          ))}
        </Menu>
      )}
    </>
  );
}
