import { Divider, List, ListItemButton, ListItemText, Typography } from '@mui/material';
import type { ReactNode } from 'react';
import type { IconName } from '#/res/res_icons';
import { Icon } from '#/ui/widgets/icon';

/** A group of settings under its heading. */
export const PreferenceGroup = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <Typography variant="preferenceCategory" component="h2" sx={{ px: 2, pt: 3, pb: 1, m: 0 }}>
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
  onPressed,
}: {
  title: string;
  subtitle?: string;
  icon?: IconName;
  onPressed: () => void;
}) {
  return (
    <li>
      <ListItemButton onClick={onPressed} sx={{ minHeight: 64, gap: 2 }}>
        {icon && <Icon name={icon} />}
        <ListItemText
          primary={title}
          secondary={subtitle}
          slotProps={{
            primary: { variant: 'preferenceTitle' },
            secondary: { variant: 'normal' },
          }}
        />
      </ListItemButton>
    </li>
  );
}
