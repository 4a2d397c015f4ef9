import { openSearch } from '#/ui/explore/open_search';
import { GameContainer } from '#/ui/games/game_container';
import { GamesActions } from '#/ui/games/games_actions';
import type { Section } from '#/ui/main/sections';

export const GamesSection: Section = {
  View: GameContainer,
  Actions: GamesActions,
  add: { label: 'add_game', run: openSearch },
};
