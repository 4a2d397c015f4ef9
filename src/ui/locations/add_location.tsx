/*
 * Asks for a location in a dialog that is given the name, and creates it unless nothing comes
 * back.
 */
import type { App } from '#/app/app';
import { createLocation } from '#/modules/locations';
import { LocationDialog } from '#/ui/widgets/locations/location_dialog';

export async function addLocation(app: App, name = ''): Promise<void> {
  const location = await app.navigator.push(LocationDialog, { name });
  if (location) await createLocation(app, location);
}
