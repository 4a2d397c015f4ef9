/*
 * Offers the search page as a section without actions.
 */
import { SearchContainer } from '#/ui/explore/search_container';
import type { Section } from '#/ui/main/sections';

export const SearchSection: Section = { View: SearchContainer };
