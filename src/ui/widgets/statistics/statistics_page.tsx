import { Box, IconButton } from '@mui/material';
import { type ReactNode, useState } from 'react';
import { useApp } from '#/app/app';
import { toSimpleBoardGame } from '#/extensions/info_game';
import { sum } from '#/extensions/list';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { InfoGame } from '#/models/info_game';
import { ShareImagePlayerDialog } from '#/ui/widgets/dialog/share_image_player_dialog';
import { Icon } from '#/ui/widgets/icon';
import { Loading } from '#/ui/widgets/loading';
import { barHeight, PageHeader } from '#/ui/widgets/page_header';
import { PageTheme } from '#/ui/widgets/page_theme';
import { RoundedContainer } from '#/ui/widgets/rounded_container';
import { TabBar } from '#/ui/widgets/tab_bar';
import { TabContent, useTabStart } from '#/ui/widgets/tab_content';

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
  loading,
  children,
}: Props<Tab>) {
  const { texts } = useApp();
  const [selected, setSelected] = useState(tabs[0] as Tab);
  const [content, showStart] = useTabStart();
  const select = (tab: Tab) => {
    setSelected(tab);
    showStart();
  };
  return (
    <Box sx={{ height: '100%', overflow: 'auto', overscrollBehavior: 'contain' }}>
      <PageHeader
        color={headerColor}
        title={title}
        actions={infoGames.length > 0 && <ShareButton infoGames={infoGames} title={shareTitle} />}
      >
        {header}
      </PageHeader>
      <RoundedContainer headerColor={headerColor}>
        <PageTheme color={color}>
          <Box sx={{ maxWidth: 720, mx: 'auto' }}>
            {summary}
            <TabBar
              tabs={tabs.map(tab => [tab, texts.text(tab)])}
              selected={selected}
              onSelected={select}
              color={color}
              top={barHeight}
            />
            <TabContent ref={content}>
              {loading ? (
                <Box sx={{ height: 240 }}>
                  <Loading />
                </Box>
              ) : (
                children(selected)
              )}
            </TabContent>
          </Box>
        </PageTheme>
      </RoundedContainer>
    </Box>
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
    <IconButton
      color="inherit"
      aria-label={texts.text('share')}
      onClick={share}
      sx={{ width: 48, height: 48 }}
    >
      <Icon name="share" />
    </IconButton>
  );
}
