/*
 * Connects the location page with its dialogs. The model supplies the location and the operations,
 * the menu built here asks before it changes anything, and the container does the drawing.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LocationShowContainer } from '#/ui/location_show/location_show_container';
import {
  LocationFiguresViewModel,
  LocationShowContainerViewModel,
} from '#/ui/location_show/viewmodels/location_show_container_view_model';
import { askToDeleteFromPlays } from '#/ui/widgets/dialog/ask_to_delete';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { LocationDialog } from '#/ui/widgets/locations/location_dialog';

/** The page of one location, with the menu of what can be done. */
export function LocationShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(LocationShowContainerViewModel);
  const { location } = model;
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!location) return null;

  const deleteLocation = async () => {
    if (!(await askToDeleteFromPlays(app, 'locationId', location))) return;
    // The deletion is not awaited: the page closes at once while it goes on.
    void model.deleteLocation(location);
    navigator.pop();
  };

  const edit = async () => {
    const edited = await navigator.push(LocationDialog, { location });
    if (!edited) return;
    // The id is set last, so the edit is saved to this location whatever id the dialog returned.
    const changed = { ...edited, id: location.id };
    const other = await model.findNamesake(changed);
    // Without a namesake the edit is saved straight away; with one, the user must first agree to
    // the merge.
    const isMeant =
      !other ||
      (await navigator.push(SimpleAlertDialog, {
        icon: 'merge',
        title: location.name,
        message: texts.replaceText('merge_locations_msg', '%%OTHER%%', other.name),
      }));
    if (isMeant) await model.saveLocation(changed);
  };

  const menu: readonly AnimatedButtonContent[] = [
    { label: texts.text('delete'), icon: 'delete', onPressed: deleteLocation },
    { label: texts.text('edit'), icon: 'edit', onPressed: edit },
  ];
  return <LocationShowContainer location={location} model={model} menu={menu} />;
}

// The figures are used further down, in the container, but their reads are named here together
// with the page's own.
LocationShowScreen.reads = [
  ...LocationShowContainerViewModel.reads,
  ...LocationFiguresViewModel.reads,
];
