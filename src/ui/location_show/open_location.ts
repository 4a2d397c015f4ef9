import type { App } from '#/app/app';
import type { LocationState } from '#/models/location_state';

/** Opens the page of a location that is shown somewhere. */
export const openLocation = ({ navigator }: App, location: LocationState): void =>
  void navigator.push('/location', location);
