import { grey } from '@mui/material/colors';
import { toColor } from '#/extensions/string';
import type { LocationRepository } from '#/models/repository/location_repository';

export type LocationState = Readonly<{
  id: number | null;
  name: string;
  /** ARGB hex. */
  color: string | null;
  countPlays: number | null;
}>;

export const LocationState = {
  fromRepository: (row: LocationRepository): LocationState => ({ ...row, countPlays: null }),

  toRepository: ({ id, name, color }: LocationState): LocationRepository => ({ id, name, color }),

  getColor: (location: LocationState): string => toColor(location.color) ?? grey[500],
};
