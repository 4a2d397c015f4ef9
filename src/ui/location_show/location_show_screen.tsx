import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LocationShowContainer } from '#/ui/location_show/location_show_container';
import { LocationShowContainerViewModel } from '#/ui/location_show/viewmodels/location_show_container_view_model';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { LocationDialog } from '#/ui/widgets/locations/location_dialog';

/** The page of one location, with the menu of what can be done. */
export function LocationShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(LocationShowContainerViewModel);
  const { location } = model;
  if (!location) return null;

  const deleteLocation = async () => {
    if (!(await askToDelete(app, 'delete_this_location', 'delete_location_msg'))) return;
    void model.deleteLocation(location);
    navigator.pop();
  };

  const edit = async () => {
    const edited = await navigator.push(LocationDialog, { location });
    if (edited) await model.saveLocation({ ...edited, id: location.id });
  };

  const menu: readonly AnimatedButtonContent[] = [
    { label: texts.text('delete'), icon: 'delete', onPressed: deleteLocation },
    { label: texts.text('edit'), icon: 'edit', onPressed: edit },
  ];
  return <LocationShowContainer location={location} model={model} menu={menu} />;
}

LocationShowScreen.reads = LocationShowContainerViewModel.reads;
