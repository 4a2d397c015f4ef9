/*
 * Wires the player comparison into the app as a section: its view, its actions, and an add entry
 * that starts choosing players.
 */
import { choosePlayers } from '#/ui/compare_players/choose_players';
import { ComparePlayersContainer } from '#/ui/compare_players/compare_players_container';
import type { Section } from '#/ui/main/sections';
import { MettingsActions } from '#/ui/widgets/competition/mettings_actions';

export const ComparePlayersSection: Section = {
  View: ComparePlayersContainer,
  Actions: MettingsActions,
  add: { label: 'select_players', icon: 'group', run: choosePlayers },
};
