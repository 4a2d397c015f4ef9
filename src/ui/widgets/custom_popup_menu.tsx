import { IconButton, Menu, MenuItem } from '@mui/material';
import { useContext, useState } from 'react';
import { useTexts } from '#/app/app';
import { EntryContext } from '#/app/entry';
import type { IconName } from '#/res/res_icons';
import { Icon } from '#/ui/widgets/icon';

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
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const close = () => setAnchor(null);
  return (
    <>
      <IconButton
        color="inherit"
        aria-label={label ?? texts.text('more_options')}
        aria-haspopup="menu"
        aria-expanded={anchor !== null}
        onClick={event => setAnchor(event.currentTarget)}
        sx={{ width: 48, height: 48 }}
      >
        <Icon name={icon} />
      </IconButton>
      <Menu open={anchor !== null} anchorEl={anchor} onClose={close} container={layer}>
        {items.map(({ title, run }) => (
          <MenuItem
            key={title}
            onClick={() => {
              close();
              run();
            }}
            sx={{ minHeight: 48 }}
          >
            {title}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
