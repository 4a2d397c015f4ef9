/*
 * Offers the lents container as a section with a view only.
 */
import { LentsContainer } from '#/ui/lents/lents_container';
import type { Section } from '#/ui/main/sections';

export const LentsSection: Section = { View: LentsContainer };
