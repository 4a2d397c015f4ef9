import { type ReactNode, useState } from 'react';
import { useApp } from '#/app/app';
import { sum } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { InfoGame } from '#/models/info_game';
import { toSimpleBoardGame } from '#/statistics/info_game';
import { IconButton } from '#/ui/widgets/elements/buttons';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { ItemPage } from '#/ui/widgets/frames/item_page';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { PageHeader } from '#/ui/widgets/frames/page_header';
import { Icon } from '#/ui/widgets/pictures/icon';
import { ShareImagePlayerDialog } from '#/ui/widgets/pictures/share_image_player_dialog';

type Props<Tab extends TextKey> = {
  /** Of the texts and figures. */
  color: string;
  headerColor: string;
  title: string;
  header: ReactNode;
  /** Stands above the tabs. */
  summary: ReactNode;
  /** What can be shared as a picture. */
  infoGames: readonly InfoGame[];
  shareTitle: string;
  tabs: readonly Tab[];
  menu: readonly AnimatedButtonContent[];
  loading: boolean;
  children: (tab: Tab) => ReactNode;
};

/** The figures of a player or a place: a coloured top, and tabs that stay in sight. */
export function StatisticsPage<Tab extends TextKey>({
  color,
  headerColor,
  title,
  header,
  summary,
  infoGames,
  shareTitle,
  tabs,
  menu,
  loading,
  children,
}: Props<Tab>) {
  const { texts } = useApp();
  const [selected, select] = useState(tabs[0] as Tab);
  return (
    <ItemPage
      color={color}
      header={
        <PageHeader
          color={headerColor}
          title={title}
          actions={infoGames.length > 0 && <ShareButton infoGames={infoGames} title={shareTitle} />}
        >
          {header}
        </PageHeader>
      }
      headerColor={headerColor}
      summary={summary}
      tabs={tabs.map(tab => [tab, texts.text(tab)])}
      selected={selected}
      onSelected={select}
      menu={menu}
    >
      <Loaded isLoaded={!loading}>{!loading && children(selected)}</Loaded>
    </ItemPage>
  );
}

function ShareButton({ infoGames, title }: { infoGames: readonly InfoGame[]; title: string }) {
  const { navigator, texts } = useApp();
  const plays = sum(infoGames.map(({ playsCount }) => playsCount));
  const share = () =>
    navigator.push(ShareImagePlayerDialog, {
      covers: toSimpleBoardGame(infoGames),
      infoGames,
      title,
      subtitle: texts.replaceText('count_plays', '0', plays),
    });
  return (
    <IconButton color="inherit" aria-label={texts.text('share')} onClick={share}>
      <Icon name="share" />
    </IconButton>
  );
}
