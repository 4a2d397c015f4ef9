/*
 * Adds a menu with one entry that removes the locations without plays.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LocationsActionsViewModel } from '#/ui/locations/viewmodels/locations_actions_view_model';
import { deleteEmpty } from '#/ui/widgets/dialog/delete_empty';
import { CustomPopupMenu } from '#/ui/widgets/frames/custom_popup_menu';

export function LocationsActions() {
  const app = useApp();
  const { findEmptyLocations, deleteLocations } = useViewModel(LocationsActionsViewModel);
  const clean = async () => {
    // The ids are collected before the dialog, so the number the user is told and the locations
    // then deleted come from the same list.
    const ids = await findEmptyLocations();
    await deleteEmpty(app, 'delete_empty_locations', ids.length, () => deleteLocations(ids));
  };
  return (
    <CustomPopupMenu items={[{ title: app.texts.text('delete_empty_locations'), run: clean }]} />
  );
}
