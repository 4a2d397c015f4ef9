import type { ReactNode } from 'react';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/preferences/preference_items.module.css';
import { Divider } from '#/ui/widgets/elements/box';
import { List, ListItemButton, ListItemText } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/** A group of settings under its heading. */
export const PreferenceGroup = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <Typography variant="preferenceCategory" component="h2" className={css.heading}>
      {title}
    </Typography>
    <Divider />
    <List disablePadding>{children}</List>
  </>
);

/** A setting that opens a dialog or a page of its own. */
export function PreferenceItem({
  title,
  subtitle,
  icon,
  iconColor,
  loading = false,
  disabled = false,
  onPressed,
}: {
  title: string;
  subtitle?: string;
  icon?: IconName;
  /** A colour that tells the state. */
  iconColor?: string;
  /** It is at work, and cannot be started a second time. */
  loading?: boolean;
  /** There is nothing for it to do. */
  disabled?: boolean;
  onPressed: () => void;
}) {
  return (
    <li>
      <ListItemButton disabled={disabled} busy={loading} onClick={onPressed} className={css.row}>
        {icon && <Icon name={icon} color={iconColor} />}
        <ListItemText primary={title} secondary={subtitle} primaryStyle="preferenceTitle" />
      </ListItemButton>
    </li>
  );
}

/** A setting that is on or off. */
export const PreferenceCheck = ({
  icon,
  title,
  subtitle,
  value,
  onChanged,
}: {
  icon: IconName;
  title: string;
  subtitle?: string;
  value: boolean;
  onChanged: (value: boolean) => void;
}) => (
  <li>
    <ListItemButton
      role="checkbox"
      aria-checked={value}
      onClick={() => onChanged(!value)}
      className={css.row}
    >
      <Icon name={icon} />
      <ListItemText primary={title} secondary={subtitle} primaryStyle="preferenceTitle" />
      <div className={css.tick}>
        <Icon name={value ? 'check_box' : 'check_box_outline_blank'} />
      </div>
    </ListItemButton>
  </li>
);
