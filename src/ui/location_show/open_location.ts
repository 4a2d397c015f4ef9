import type { App } from '#/app/app';
import type { LocationState } from '#/models/location_state';
import { LoadCurrentLocationAction } from '#/store/current_location';

/** Opens the page of a location that is shown somewhere. */
export function openLocation({ store, navigator }: App, location: LocationState): void {
  store.dispatch(LoadCurrentLocationAction(location));
  void navigator.push('/location');
}
