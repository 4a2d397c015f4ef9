import { Box, ButtonBase, useTheme } from '@mui/material';
import { useTexts } from '#/app/app';
import { getShortTitle } from '#/extensions/boardgame_tab';
import type { BoardgameTab } from '#/models/enumerations';
import { readable } from '#/res/res_theme';
import { IconSection } from '#/ui/widgets/pictures/icon_section';

type Props = {
  tabs: readonly BoardgameTab[];
  selected: BoardgameTab;
  onSelected: (tab: BoardgameTab) => void;
};

/** The sections at the bottom of the main screen. */
export function BGGNavigationBar({ tabs, selected, onSelected }: Props) {
  const texts = useTexts();
  const theme = useTheme();
  return (
    <Box
      component="nav"
      sx={{
        display: 'flex',
        borderTop: 1,
        borderColor: 'divider',
        pb: 'env(safe-area-inset-bottom)',
      }}
    >
      {tabs.map(tab => (
        <ButtonBase
          key={tab}
          aria-current={tab === selected ? 'page' : undefined}
          onClick={() => onSelected(tab)}
          sx={{
            flex: 1,
            minWidth: 0,
            height: 56,
            flexDirection: 'column',
            gap: 0.25,
            typography: 'nano',
            // With six sections, a narrow phone has room for the longest in letters of this size.
            fontSize: `min(0.6875rem, ${16.8 / tabs.length}vw)`,
            whiteSpace: 'nowrap',
            color:
              tab === selected
                ? readable(theme, theme.palette.primary.main)
                : theme.palette.text.secondary,
          }}
        >
          <IconSection tab={tab} />
          <span>{getShortTitle(texts, tab)}</span>
        </ButtonBase>
      ))}
    </Box>
  );
}
