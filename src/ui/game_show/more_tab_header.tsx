import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { getTitle } from '#/extensions/game_tabs';
import type { GameTabs } from '#/models/enumerations';
import css from '#/ui/game_show/more_tab_header.module.css';
import { Button } from '#/ui/widgets/elements/buttons';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Names a section that has no tab of its own, and leads back to the list of those. */
export const MoreTabHeader = ({ tab, onTap }: { tab: GameTabs; onTap: () => void }) => (
  <Button
    fullWidth
    color="inherit"
    onClick={onTap}
    startIcon={<Icon name="arrow_back_ios" size={18} />}
    className={clsx('headline5', css.header)}
  >
    {getTitle(useTexts(), tab)}
  </Button>
);
