import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LeagueState } from '#/models/league_state';
import { EditLeagueDialog } from '#/ui/leagues/edit_league_dialog';
import { getProgress } from '#/ui/leagues/game_progress';
import { LeagueGameDialog } from '#/ui/leagues/league_game_dialog';
import { LeagueShowContainer } from '#/ui/leagues/league_show_container';
import { LeagueShowContainerViewModel } from '#/ui/leagues/viewmodels/league_show_container_view_model';
import { askToLeaveOut } from '#/ui/widgets/competition/ask_to_leave_out';
import { openCreatedPlay } from '#/ui/widgets/competition/open_created_play';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import type { AnimatedButtonContent } from '#/ui/widgets/frames/animated_floating_action_button';
import { GamesMultiSelectDialog } from '#/ui/widgets/games/games_multi_select_dialog';
import { PlayersMultiSelectDialog } from '#/ui/widgets/players/players_multi_select_dialog';

/** The page of one league, with the menu of what can be done. */
export function LeagueShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(LeagueShowContainerViewModel);
  const { league } = model;
  if (!league) return null;
  const openGames = LeagueState.getOpenGames(league);

  const createPlay = async () => {
    const game = await navigator.push(LeagueGameDialog, {
      games: openGames,
      progress: each => getProgress(texts, league, each).text,
    });
    if (game) await openCreatedPlay(app, () => model.createPlay(league, game));
  };
  const chooseGames = async () => {
    const selectedIds = league.games.map(({ id }) => id);
    const games = await navigator.push(GamesMultiSelectDialog, { selectedIds, searchInBGG: true });
    if (!games) return;
    const leaving = league.games.filter(
      game => LeagueState.getPlayed(league, game) > 0 && games.every(({ id }) => id !== game.id),
    );
    if (await askToLeaveOut(app, leaving, 'league_games_out_msg')) {
      await model.setGames(league, games);
    }
  };
  const choosePlayers = async () => {
    const selectedIds = league.players.map(({ id }) => id);
    const players = await navigator.push(PlayersMultiSelectDialog, { selectedIds });
    if (players) await model.setPlayers(league, players);
  };
  const edit = async () => {
    const form = await navigator.push(EditLeagueDialog, { league });
    if (form) await model.saveLeague(league, form);
  };
  const deleteLeague = async () => {
    if (!(await askToDelete(app))) return;
    void model.deleteLeague(league);
    navigator.pop();
  };

  const menu: readonly AnimatedButtonContent[] = [
    ...(openGames.length > 0
      ? [{ label: texts.text('create_play'), icon: 'add', onPressed: createPlay } as const]
      : []),
    { label: texts.text('select_games'), icon: 'extension', onPressed: chooseGames },
    { label: texts.text('select_players'), icon: 'groups', onPressed: choosePlayers },
    { label: texts.text('edit'), icon: 'edit', onPressed: edit },
    { label: texts.text('delete'), icon: 'delete', onPressed: deleteLeague },
  ];
  return (
    <LeagueShowContainer
      league={league}
      model={model}
      onAddGames={chooseGames}
      onAddPlayers={choosePlayers}
      menu={menu}
    />
  );
}

LeagueShowScreen.reads = LeagueShowContainerViewModel.reads;
