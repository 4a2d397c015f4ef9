/*
 * Bundles the list of game nights, its actions and the add entry, which runs addMetting, into one
 * section record.
 */
import type { Section } from '#/ui/main/sections';
import { addMetting } from '#/ui/mettings/add_metting';
import { MettingsContainer } from '#/ui/mettings/mettings_container';
import { MettingsActions } from '#/ui/widgets/competition/mettings_actions';

export const MettingsSection: Section = {
  View: MettingsContainer,
  Actions: MettingsActions,
  add: { label: 'new_metting', icon: 'group_add', run: addMetting },
};
