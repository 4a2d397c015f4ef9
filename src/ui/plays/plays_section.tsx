import type { Section } from '#/ui/main/sections';
import { createPlay } from '#/ui/plays/create_play';
import { PlaysActions } from '#/ui/plays/plays_actions';
import { PlaysContainer } from '#/ui/plays/plays_container';

export const PlaysSection: Section = {
  View: PlaysContainer,
  Actions: PlaysActions,
  add: { label: 'new_play', run: createPlay },
};
