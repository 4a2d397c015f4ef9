/*
 * Ties the plays, their two buttons and the form for a new play together as one section.
 */
import type { Section } from '#/ui/main/sections';
import { addPlay } from '#/ui/plays/add_play';
import { PlaysActions } from '#/ui/plays/plays_actions';
import { PlaysContainer } from '#/ui/plays/plays_container';

export const PlaysSection: Section = {
  View: PlaysContainer,
  Actions: PlaysActions,
  add: { label: 'new_play', run: addPlay },
};
