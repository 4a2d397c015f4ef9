/*
 * Describes the games section for the main page; adding a game leads to the SEARCH section and
 * opens no dialog.
 */
import { GameContainer } from '#/ui/games/game_container';
import { GamesActions } from '#/ui/games/games_actions';
import { openSection } from '#/ui/main/open_section';
import type { Section } from '#/ui/main/sections';

export const GamesSection: Section = {
  View: GameContainer,
  Actions: GamesActions,
  add: { label: 'add_game', run: app => openSection(app, 'SEARCH') },
};
