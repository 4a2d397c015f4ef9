import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import css from '#/ui/game_show/section_row.module.css';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { ListItem, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  leading: ReactNode;
  title: string;
  /** A line below the title. */
  children?: ReactNode;
  onTap?: (() => unknown) | undefined;
  /** The row's page is being loaded. */
  isOpening?: boolean;
  onDelete?: (() => unknown) | undefined;
  /** An arrow says that a tap opens something. A button to delete takes its place. */
  leadsOn?: boolean;
};

/** One entry of a section that is a list. */
export function SectionRow({
  leading,
  title,
  children,
  onTap,
  isOpening,
  onDelete,
  leadsOn = !onDelete,
}: Props) {
  const texts = useTexts();
  const content = (
    <>
      {leading}
      <div className="texts">
        <Typography variant="headline5" component="div" className={css.title}>
          {title}
        </Typography>
        {children}
      </div>
    </>
  );
  if (!onTap) return <ListItem className={css.row}>{content}</ListItem>;
  const deleteButton = onDelete && (
    <IconButton aria-label={texts.withValue('delete', title)} onClick={onDelete}>
      <Icon name="delete_outlined" />
    </IconButton>
  );
  return (
    <ListItem disablePadding secondaryAction={deleteButton}>
      <ListItemButton busy={isOpening ?? false} onClick={onTap} className={css.row}>
        {content}
        {!isOpening && leadsOn && <Icon name="chevron_right" size={20} />}
      </ListItemButton>
    </ListItem>
  );
}
