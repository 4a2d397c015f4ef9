import { Box, ButtonBase, List, Typography, useTheme } from '@mui/material';
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { openGame } from '#/ui/game_show/open_game';
import { ExpansionsTab } from '#/ui/plays_show/expansions_tab';
import { HeaderActions } from '#/ui/plays_show/header_actions';
import { DateRow, MoreInfoTab } from '#/ui/plays_show/more_info_tab';
import { Photos } from '#/ui/plays_show/photos';
import { PlayersTab } from '#/ui/plays_show/players_tab';
import { QrTab } from '#/ui/plays_show/qr_tab';
import { useReactions } from '#/ui/plays_show/use_reactions';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { Fireworks } from '#/ui/widgets/fireworks';
import { GameHeader, getHeaderColor } from '#/ui/widgets/game_header';
import { Notes } from '#/ui/widgets/notes';
import { barHeight } from '#/ui/widgets/page_header';
import { PageTheme } from '#/ui/widgets/page_theme';
import { RoundedContainer } from '#/ui/widgets/rounded_container';
import { TabBar } from '#/ui/widgets/tab_bar';

const tabs = [
  'players',
  'more_info',
  'expansions',
  'notes',
  'qr_code',
] as const satisfies readonly TextKey[];

type Props = {
  play: PlayState;
  model: PlayShowModel;
  onSelectPlayers: () => void;
  /** The round button. */
  menu: ReactNode;
};

/** All that is known of a play, below the cover of its game. */
export function PlayShowContainer({ play, model, onSelectPlayers, menu }: Props) {
  const app = useApp();
  const { texts } = app;
  const theme = useTheme();
  const scroller = useRef<HTMLDivElement>(null);
  const [selectedTab, setSelectedTab] = useState<(typeof tabs)[number]>('players');
  const color = GameState.getMutedColorByTheme(play.game, theme);
  const { changeResults, fireworks } = useReactions(model, play.game);
  const load = useEffectEvent(model.onLoad);
  useEffect(() => void load(), []);

  const selectTab = (tab: (typeof tabs)[number]) => {
    setSelectedTab(tab);
    const { matches: still } = matchMedia('(prefers-reduced-motion: reduce)');
    scroller.current?.scrollTo({ top: 0, behavior: still ? 'instant' : 'smooth' });
  };

  const openItsGame = () => openGame(app, play.game);

  return (
    <PageTheme color={color}>
      <Box ref={scroller} sx={{ height: '100%', overflow: 'auto', overscrollBehavior: 'contain' }}>
        <GameHeader
          game={play.game}
          onTap={openItsGame}
          actions={
            <HeaderActions
              rulesChat={model.noShowAIApps ? null : model.rulesChat}
              onAddImage={model.onAddImage}
            />
          }
        />
        <RoundedContainer headerColor={getHeaderColor(play.game)}>
          <Box sx={{ maxWidth: 720, mx: 'auto', pb: 'calc(85px + env(safe-area-inset-bottom))' }}>
            <Typography variant="titleGame" component="h1" sx={{ m: 0, pt: 1 }}>
              <ButtonBase
                onClick={openItsGame}
                sx={{
                  width: '100%',
                  minHeight: 48,
                  px: 2,
                  font: 'inherit',
                  justifyContent: 'start',
                }}
              >
                {noInfoIfIsEmpty(texts, play.game.name)}
              </ButtonBase>
            </Typography>
            <List disablePadding>
              <DateRow play={play} model={model} />
            </List>
            <Photos images={model.images} onOpenImage={model.onOpenImage} />
            <TabBar
              tabs={tabs.map(tab => [tab, texts.text(tab)])}
              selected={selectedTab}
              onSelected={selectTab}
              color={color}
              top={barHeight}
            />
            {selectedTab === 'players' && (
              <PlayersTab
                play={play}
                model={model}
                changeResults={changeResults}
                onSelectPlayers={onSelectPlayers}
              />
            )}
            {selectedTab === 'more_info' && <MoreInfoTab play={play} model={model} />}
            {selectedTab === 'expansions' && <ExpansionsTab game={play.game} model={model} />}
            {selectedTab === 'notes' && (
              <Notes text={play.notes} invitation="add_notes_play" onSave={model.onChangeNotes} />
            )}
            {selectedTab === 'qr_code' && <QrTab play={play} />}
          </Box>
        </RoundedContainer>
      </Box>
      {/* It would lie on the code. */}
      {selectedTab !== 'qr_code' && menu}
      {fireworks && <Fireworks color={fireworks} />}
    </PageTheme>
  );
}
