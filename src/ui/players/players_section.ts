/*
 * Ties the players' grid, its menu and the button for a new player together as one section.
 */
import type { Section } from '#/ui/main/sections';
import { addPlayer } from '#/ui/players/add_player';
import { PlayersActions } from '#/ui/players/players_actions';
import { PlayersContainer } from '#/ui/players/players_container';

export const PlayersSection: Section = {
  View: PlayersContainer,
  Actions: PlayersActions,
  add: { label: 'new_player', icon: 'person_add', run: addPlayer },
};
