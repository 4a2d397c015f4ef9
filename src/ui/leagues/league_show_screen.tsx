/*
 * Connects the page of a league with its view model, its dialogs and its menu. Choices of the user
 * come back from the navigator as promises, and a null answer ends the action before anything is
 * written. The operations then get the league that was current at this rendering.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { LeagueState } from '#/models/league_state';
import { EditLeagueDialog } from '#/ui/leagues/edit_league_dialog';
import { getProgress } from '#/ui/leagues/game_progress';
import { LeagueGameDialog } from '#/ui/leagues/league_game_dialog';
import { LeagueShowContainer } from '#/ui/leagues/league_show_container';
import { LeagueShowContainerViewModel } from '#/ui/leagues/viewmodels/league_show_container_view_model';
import { askToLeaveOut } from '#/ui/widgets/competition/ask_to_leave_out';
import { membersMenu } from '#/ui/widgets/competition/members_menu';
import { openCreatedPlay } from '#/ui/widgets/competition/open_created_play';

/** The page of one league, with the menu of what can be done. */
export function LeagueShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(LeagueShowContainerViewModel);
  const { league } = model;
  // Without a league there is nothing to draw, and the code below relies on it being there.
  if (!league) return null;
  const openGames = LeagueState.getOpenGames(league);

  const createPlay = async () => {
    const game = await navigator.push(LeagueGameDialog, {
      games: openGames,
      progress: each => getProgress(texts, league, each).text,
    });
    if (game) await openCreatedPlay(app, () => model.createPlay(league, game));
  };
  // The entries of the menu are split from the remaining members, which go on to the container as
  // its callbacks for adding games and players.
  const { items, ...members } = membersMenu(app, 'leagueId', league, {
    async setGames(games) {
      // Only games with plays need a question. If Harbour has 1 play and Attic none, dropping both
      // asks about Harbour alone; games are compared by id, so a new order asks about none.
      const leaving = league.games.filter(
        game => LeagueState.getPlayed(league, game) > 0 && games.every(({ id }) => id !== game.id),
      );
      if (await askToLeaveOut(app, leaving, 'league_games_out_msg')) {
        await model.setGames(league, games);
      }
    },
    setPlayers: players => model.setPlayers(league, players),
    async edit() {
      const form = await navigator.push(EditLeagueDialog, { league });
      if (form) await model.saveLeague(league, form);
    },
    remove: () => model.deleteLeague(league),
  });
  // The entry is left out of the menu below once no game is open, because the dialog would have
  // nothing to choose from.
  const add = { label: texts.text('create_play'), icon: 'add', onPressed: createPlay } as const;
  return (
    <LeagueShowContainer
      league={league}
      model={model}
      {...members}
      menu={[...(openGames.length > 0 ? [add] : []), ...items]}
    />
  );
}

LeagueShowScreen.reads = LeagueShowContainerViewModel.reads;
