/*
 * Connects the page of one game night to its view model and builds the menu that fits its state.
 * The night comes from the store through useViewModel; the menu entries call operations of the
 * model or open dialogs, and MettingShowContainer does the drawing. The handlers close over the
 * night of the current render, so they act on the one that is shown.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { EditMettingDialog } from '#/ui/mettings/edit_metting_dialog';
import { MettingShowContainer } from '#/ui/mettings/metting_show_container';
import { MettingShowContainerViewModel } from '#/ui/mettings/viewmodels/metting_show_container_view_model';
import { membersMenu } from '#/ui/widgets/competition/members_menu';
import { askToFinishMetting, logMettingPlay } from '#/ui/widgets/competition/metting_actions';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';

/** The page of one game night, with the menu of what can be done. */
export function MettingShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(MettingShowContainerViewModel);
  const { metting } = model;
  // There may be no current game night in the store, and everything below needs one. The hooks
  // stand above this return because React requires the same hooks on each render.
  if (!metting) return null;
  const isUnderWay = metting.active && !metting.finished;

  // Splits the result in two: `items` go to the end of the menu, and the rest is spread into the
  // container. That rest has to contain onAddGames and onAddPlayers, which the container requires
  // and gets from nowhere else.
  const { items, ...members } = membersMenu(app, 'mettingId', metting, {
    setGames: games => model.setGames(metting, games),
    setPlayers: players => model.setPlayers(metting, players),
    async edit() {
      // A cancelled dialog gives null, and then nothing is written.
      const form = await navigator.push(EditMettingDialog, { metting });
      if (form) await model.saveMetting(metting, form);
    },
    remove: () => model.deleteMetting(metting),
  });
  const begin: AnimatedButtonContent = {
    label: texts.text('activate'),
    icon: 'play_arrow',
    onPressed: () => void model.activateMetting(metting),
  };
  const reopen: AnimatedButtonContent = {
    label: texts.text('unmark_as_completed'),
    icon: 'replay',
    onPressed: () => void model.reopenMetting(metting),
  };
  const underWay: readonly AnimatedButtonContent[] = [
    {
      label: texts.text('create_play'),
      icon: 'add',
      onPressed: () => logMettingPlay(app, model, metting),
    },
    {
      label: texts.text('finish'),
      icon: 'checklist',
      onPressed: () => askToFinishMetting(app, model, metting),
    },
  ];
  // The entries for the state come first, the shared ones after them. An active, unfinished night
  // starts with create and finish, a finished one with reopen, and one that is neither with
  // activate.
  return (
    <MettingShowContainer
      metting={metting}
      model={model}
      {...members}
      menu={[...(isUnderWay ? underWay : [metting.finished ? reopen : begin]), ...items]}
    />
  );
}

// Exposes the reads of the view model on the component, so that they can be reached from the
// screen without knowing its view model.
MettingShowScreen.reads = MettingShowContainerViewModel.reads;
