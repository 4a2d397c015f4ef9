import type { App } from '#/app/app';
import type { LocationState } from '#/models/location_state';
import { createLocation } from '#/modules/new_location';
import { LocationDialog } from '#/ui/widgets/dialog/location_dialog';

export async function addLocation(app: App, name = ''): Promise<void> {
  const location = await app.navigator.push<LocationState>(<LocationDialog name={name} />);
  if (location) await createLocation(app, location);
}
