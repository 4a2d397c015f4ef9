import { Box, List, ListItemButton, ListItemText, Typography } from '@mui/material';
import { useEffect } from 'react';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getSubtitle, getTitle } from '#/extensions/boardgame_tab';
import { MoreContainerViewModel } from '#/ui/main/viewmodels/more_container_view_model';
import { IconSection } from '#/ui/widgets/icon_section';

/** The sections that the bar has no room for. */
function MoreContainer() {
  const texts = useTexts();
  const { sections, changeTab, loadMoreData } = useViewModel(MoreContainerViewModel);
  useEffect(() => void loadMoreData(), [loadMoreData]);
  return (
    <Box sx={{ height: '100%', overflow: 'auto' }}>
      <Typography variant="dashboardTitle" component="h2" sx={{ px: 2, pt: 2, pb: 1, m: 0 }}>
        {texts.text('sections')}
      </Typography>
      <List disablePadding>
        {sections.map(({ tab, count }) => (
          <li key={tab}>
            <ListItemButton onClick={() => changeTab(tab)} sx={{ minHeight: 64, gap: 2 }}>
              <IconSection tab={tab} size={28} />
              <ListItemText
                primary={getTitle(texts, tab)}
                secondary={getSubtitle(texts, tab, count)}
                slotProps={{
                  primary: { variant: 'headline5' },
                  secondary: { variant: 'normal' },
                }}
              />
            </ListItemButton>
          </li>
        ))}
      </List>
    </Box>
  );
}

export const MoreSection = { View: MoreContainer };
