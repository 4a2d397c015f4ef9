import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { EditMettingDialog } from '#/ui/mettings/edit_metting_dialog';
import { MettingShowContainer } from '#/ui/mettings/metting_show_container';
import { MettingShowContainerViewModel } from '#/ui/mettings/viewmodels/metting_show_container_view_model';
import { askToFinishMetting, logMettingPlay } from '#/ui/widgets/competition/metting_actions';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { GamesMultiSelectDialog } from '#/ui/widgets/games/games_multi_select_dialog';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';

/** The page of one game night, with the menu of what can be done. */
export function MettingShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(MettingShowContainerViewModel);
  const { metting } = model;
  if (!metting) return null;
  const isUnderWay = metting.active && !metting.finished;

  const chooseGames = async () => {
    const selectedIds = metting.games.map(({ id }) => id);
    const games = await navigator.push(GamesMultiSelectDialog, { selectedIds, searchInBGG: true });
    if (games) await model.setGames(metting, games);
  };
  const choosePlayers = async () => {
    const selectedIds = metting.players.map(({ id }) => id);
    const players = await navigator.push(PlayersMultiSelectDialog, { selectedIds });
    if (players) await model.setPlayers(metting, players);
  };
  const edit = async () => {
    const form = await navigator.push(EditMettingDialog, { metting });
    if (form) await model.saveMetting(metting, form);
  };
  const deleteMetting = async () => {
    if (!(await askToDelete(app))) return;
    void model.deleteMetting(metting);
    navigator.pop();
  };

  const begin: AnimatedButtonContent = {
    label: texts.text('activate'),
    icon: 'play_arrow',
    onPressed: () => void model.activateMetting(metting),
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
  const menu: readonly AnimatedButtonContent[] = [
    ...(isUnderWay ? underWay : [begin]),
    { label: texts.text('select_games'), icon: 'extension', onPressed: chooseGames },
    { label: texts.text('select_players'), icon: 'groups', onPressed: choosePlayers },
    { label: texts.text('edit'), icon: 'edit', onPressed: edit },
    { label: texts.text('delete'), icon: 'delete', onPressed: deleteMetting },
  ];
  return (
    <MettingShowContainer
      metting={metting}
      model={model}
      onAddGames={chooseGames}
      onAddPlayers={choosePlayers}
      menu={menu}
    />
  );
}

MettingShowScreen.reads = MettingShowContainerViewModel.reads;
