import { Box, List, useTheme } from '@mui/material';
import { useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import { getIcon, getTitle } from '#/extensions/game_tabs';
import type { GameTabs } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import { MoreTabHeader } from '#/ui/game_show/more_tab_header';
import { NameCard } from '#/ui/game_show/name_card';
import { SectionContent } from '#/ui/game_show/section_content';
import { SectionRow } from '#/ui/game_show/section_row';
import { gameSections } from '#/ui/game_show/sections';
import { arrangeTabs } from '#/ui/game_show/viewmodels/arrange_tabs';
import type { GameShowModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { GameHeader, getHeaderColor } from '#/ui/widgets/game_header';
import { Icon } from '#/ui/widgets/icon';
import { Label } from '#/ui/widgets/label';
import { barHeight } from '#/ui/widgets/page_header';
import { PageTheme } from '#/ui/widgets/page_theme';
import { RoundedContainer } from '#/ui/widgets/rounded_container';
import { RulesButton } from '#/ui/widgets/rules_button';
import { TabBar } from '#/ui/widgets/tab_bar';
import { TabContent, useTabStart } from '#/ui/widgets/tab_content';

/** What is known of a game, one section at a time, below its cover. */
export function GameShowContainer({ game, model }: { game: GameState; model: GameShowModel }) {
  const { navigator, texts } = useApp();
  const theme = useTheme();
  const { local, rulesChat, noShowAIApps } = model;
  const { tabs, more } = arrangeTabs(
    model.orderGameSections,
    model,
    tab => gameSections[tab] !== null,
  );
  const [chosen, setChosen] = useState<GameTabs | null>(null);
  // While another page covers this one, it may hold a game that lacks the section.
  const selected = [...tabs, ...more].find(tab => tab === chosen) ?? tabs[0] ?? 'INFO';
  const load = useEffectEvent(model.loadGamePage);
  useEffect(() => void load(), []);

  const [content, showStart] = useTabStart();
  const select = (tab: GameTabs) => {
    setChosen(tab);
    showStart();
  };

  const hasTab = tabs.includes(selected);
  const color = GameState.getMutedColorByTheme(game, theme);
  return (
    <Box sx={{ height: '100%', overflow: 'auto', overscrollBehavior: 'contain' }}>
      <GameHeader
        game={game}
        // An empty frame needs no room.
        large={Boolean(game.urlImage || game.urlThumb)}
        actions={rulesChat && !noShowAIApps && <RulesButton chat={rulesChat} />}
      >
        {!local && <Label nano>{texts.text('game_not_your_collection')}</Label>}
      </GameHeader>
      <RoundedContainer headerColor={getHeaderColor(game)}>
        <PageTheme color={color}>
          <Box sx={{ maxWidth: 720, mx: 'auto' }}>
            <NameCard game={game} model={model} />
            <TabBar
              tabs={tabs.map(tab => [tab, getTitle(texts, tab)])}
              selected={hasTab ? selected : 'MORE_TABS'}
              onSelected={select}
              color={color}
              top={barHeight}
            />
            <TabContent ref={content}>
              {!hasTab && <MoreTabHeader tab={selected} onTap={() => select('MORE_TABS')} />}
              {selected === 'MORE_TABS' ? (
                <List>
                  {more.map(tab => (
                    <SectionRow
                      key={tab}
                      leading={<Icon name={getIcon(tab)} />}
                      title={getTitle(texts, tab)}
                      onTap={() => select(tab)}
                    />
                  ))}
                  <SectionRow
                    leading={<Icon name="settings" />}
                    title={texts.text('order_sections_games')}
                    onTap={() => navigator.push('/preferences-order-games')}
                  />
                </List>
              ) : (
                <SectionContent
                  key={selected}
                  tab={selected}
                  game={game}
                  model={model}
                  onSelected={select}
                />
              )}
            </TabContent>
          </Box>
        </PageTheme>
      </RoundedContainer>
    </Box>
  );
}
