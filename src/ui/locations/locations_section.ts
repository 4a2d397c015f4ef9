/*
 * Joins list, menu and add button into one section; the button passes only the app, so addLocation
 * uses its default name.
 */
import { addLocation } from '#/ui/locations/add_location';
import { LocationsActions } from '#/ui/locations/locations_actions';
import { LocationsContainer } from '#/ui/locations/locations_container';
import type { Section } from '#/ui/main/sections';

export const LocationsSection: Section = {
  View: LocationsContainer,
  Actions: LocationsActions,
  add: { label: 'new_location', icon: 'add_location', run: addLocation },
};
