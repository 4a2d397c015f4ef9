import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { getShortTitle } from '#/extensions/boardgame_tab';
import type { BoardgameTab } from '#/models/enumerations';
import css from '#/ui/main/bgg_navigation_bar.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { IconSection } from '#/ui/widgets/pictures/icon_section';

type Props = {
  tabs: readonly BoardgameTab[];
  selected: BoardgameTab;
  onSelected: (tab: BoardgameTab) => void;
};

/** The sections at the bottom of the main screen. */
export function BGGNavigationBar({ tabs, selected, onSelected }: Props) {
  const texts = useTexts();
  // As large as the user has set it, as long as there is room for the longest name.
  const longest = Math.max(...tabs.map(tab => getShortTitle(texts, tab).length));
  const fontSize = `min(0.6875rem, ${230 / tabs.length / (longest + 3)}vw)`;
  return (
    <nav className={css.bar}>
      {tabs.map(tab => (
        <ButtonBase
          key={tab}
          aria-current={tab === selected ? 'page' : undefined}
          onClick={() => onSelected(tab)}
          className={css.section}
        >
          <IconSection tab={tab} />
          <span className={clsx('nano', css.name)} style={{ fontSize }}>
            {getShortTitle(texts, tab)}
          </span>
        </ButtonBase>
      ))}
    </nav>
  );
}
