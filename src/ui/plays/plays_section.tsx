import type { Section } from '#/ui/main/sections';
import { PlaysActions } from '#/ui/plays/plays_actions';
import { PlaysContainer } from '#/ui/plays/plays_container';
import { openNewPlay } from '#/ui/plays_new/open_new_play';

export const PlaysSection: Section = {
  View: PlaysContainer,
  Actions: PlaysActions,
  add: { label: 'new_play', run: openNewPlay },
};
