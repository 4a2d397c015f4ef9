import type { ReactNode } from 'react';
import css from '#/ui/game_show/section_row.module.css';
import { ListItem, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  leading: ReactNode;
  title: string;
  /** A line below the title. */
  children?: ReactNode;
  /** Instead of the arrow that says that a tap leads on. */
  trailing?: ReactNode;
  onTap?: (() => unknown) | undefined;
};

/** One entry of a section that is a list. */
export function SectionRow({ leading, title, children, trailing, onTap }: Props) {
  const content = (
    <>
      {leading}
      <span style={{ flex: 1, minWidth: 0 }}>
        <Typography variant="headline5" component="div" className={css.title}>
          {title}
        </Typography>
        {children}
      </span>
    </>
  );

  return onTap ? (
    <ListItem disablePadding secondaryAction={trailing}>
      <ListItemButton onClick={onTap} className={css.look}>
        {content}
        {!trailing && <Icon name="chevron_right" size={20} />}
      </ListItemButton>
    </ListItem>
  ) : (
    <ListItem className={css.look} secondaryAction={trailing}>
      {content}
    </ListItem>
  );
}
