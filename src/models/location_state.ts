/*
 * Turns stored rows of places into state and back, and picks the colour to show them in. The
 * number of plays is not part of what is written back: a state read from a row starts with null
 * there.
 */
import { toColor } from '#/extensions/string';
import type { LocationRepository } from '#/models/repository/location_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { grey } from '#/res/hues';

export type LocationState = Readonly<{
  id: number;
  name: string;
  /** ARGB hex. */
  color: string | null;
  countPlays: number | null;
}>;

export const LocationState = {
  fromRepository: (row: Stored<LocationRepository>): LocationState => ({
    ...row,
    countPlays: null,
  }),

  toRepository: ({ id, name, color }: Draft<LocationState>): LocationRepository => ({
    id,
    name,
    color,
  }),

  // Grey stands in where toColor gives no colour.
  getColor: (location: LocationState): string => toColor(location.color) ?? grey[500],
};
