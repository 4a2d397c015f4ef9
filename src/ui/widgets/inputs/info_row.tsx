import { type ReactNode, useRef, useState } from 'react';
import { useTexts } from '#/app/app';
import type { IconName } from '#/res/res_icons';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { ListItem, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/inputs/info_row.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Hands over what a row saves, so that the row can tell that it is still at work. */
type Save = (saving: Promise<unknown>) => Promise<void>;

type Props = {
  icon: IconName;
  /** The kind of fact, if the icon alone says it. */
  label?: string | undefined;
  /** The icon at the end tells the effect of a tap; null if the first icon does. */
  openIcon?: IconName | null;
  /** A fact that cannot be changed here has none. */
  onTap?: ((save: Save) => unknown) | undefined;
  /** Takes the fact away. */
  onDelete?: (() => unknown) | undefined;
  children: ReactNode;
};

/** One fact about a play or a game. A tap changes it. */
export function InfoRow({
  icon,
  label,
  openIcon = 'chevron_right',
  onTap,
  onDelete,
  children,
}: Props) {
  const texts = useTexts();
  const [updating, save] = useSaving();
  const content = (
    <>
      <span {...(label && { role: 'img', 'aria-label': label })} className={css.icon}>
        <Icon name={icon} />
      </span>
      <Typography variant="headline5" component="div" className={css.fact}>
        {updating ? texts.text('updating') : children}
      </Typography>
      {onTap && openIcon && <Icon name={openIcon} size={20} />}
    </>
  );

  return (
    <ListItem
      disablePadding={onTap !== undefined}
      secondaryAction={
        onDelete && (
          <IconButton color="inherit" aria-label={texts.text('delete')} onClick={onDelete}>
            <Icon name="delete_outlined" />
          </IconButton>
        )
      }
      className={onTap ? undefined : css.row}
    >
      {onTap ? (
        <ListItemButton
          aria-busy={updating}
          onClick={() => !updating && onTap(save)}
          className={css.row}
        >
          {content}
        </ListItemButton>
      ) : (
        content
      )}
    </ListItem>
  );
}

/** Milliseconds until a row says that it is saving. Most have saved by then, and need not flicker. */
const patience = 300;

function useSaving(): readonly [isSaving: boolean, save: Save] {
  const [isSaving, setSaving] = useState(false);
  const last = useRef<Promise<unknown>>(null);
  const save = async (saving: Promise<unknown>) => {
    last.current = saving;
    const timer = setTimeout(() => setSaving(true), patience);
    try {
      await saving;
    } finally {
      clearTimeout(timer);
      if (last.current === saving) setSaving(false);
    }
  };
  return [isSaving, save];
}
