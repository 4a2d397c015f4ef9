/*
 * Describes the challenges section by its view and the action that adds a challenge.
 */
import { addChallenge } from '#/ui/challenges/add_challenge';
import { ChallengesContainer } from '#/ui/challenges/challenges_container';
import type { Section } from '#/ui/main/sections';

export const ChallengesSection: Section = {
  View: ChallengesContainer,
  add: { label: 'new_challenge', run: addChallenge },
};
