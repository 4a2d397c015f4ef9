/*
 * Describes the leagues section: its view, and an add action that opens the new league form.
 */
import { LeaguesContainer } from '#/ui/leagues/leagues_container';
import type { Section } from '#/ui/main/sections';

export const LeaguesSection: Section = {
  View: LeaguesContainer,
  add: { label: 'new_league', run: ({ navigator }) => void navigator.push('/new-league') },
};
