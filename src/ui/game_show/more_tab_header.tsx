import { useTexts } from '#/app/app';
import { getTitle } from '#/extensions/game_tabs';
import type { GameTabs } from '#/models/enumerations';
import { Button } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Names a section that has no tab of its own, and leads back to the list of those. */
export const MoreTabHeader = ({ tab, onTap }: { tab: GameTabs; onTap: () => void }) => (
  <Button
    fullWidth
    color="inherit"
    onClick={onTap}
    startIcon={<Icon name="arrow_back_ios" size={18} />}
    sx={{
      justifyContent: 'flex-start',
      minHeight: 48,
      px: 2,
      borderRadius: 0,
      borderBottom: 1,
      borderColor: 'divider',
      color: 'text.secondary',
      typography: 'headline5',
    }}
  >
    {getTitle(useTexts(), tab)}
  </Button>
);
