import type { App } from '#/app/app';
import type { PageContent } from '#/app/page';
import { readMembers } from '#/lists/read_members';
import { LeagueState } from '#/models/league_state';
import { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import { readGamesOnDialog } from '#/ui/widgets/games/viewmodels/game_dialog_view_model';
import { readPlayersOnDialog } from '#/ui/widgets/players/viewmodels/players_dialog_view_model';

/** The dialogs that choose a game or players then open with their lists. */
export const readChoices = (app: App) =>
  Promise.all([readGamesOnDialog, readPlayersOnDialog].map(read => read(app)));

/** The pages that the user is likely to open next: those about the latest play. */
export async function readLikelyPages(app: App): Promise<readonly PageContent[]> {
  const play = app.store.getState().dashboard.plays[0];
  if (!play) return [];
  const { game, players } = play;
  return [
    { route: '/new-play', about: { game, metting: null } },
    { route: '/play', about: play },
    { route: '/game', about: { game, local: true } },
    ...players.slice(0, 1).map(({ player }) => ({ route: '/player', about: player }) as const),
    ...(await readCompetition(app, play)),
  ];
}

/** Its game night or its league: their pages are so much alike that one stands for both. */
async function readCompetition(app: App, play: PlayState): Promise<readonly PageContent[]> {
  const { mettingsService, leaguesService } = app.repository;
  const metting = play.mettingId !== null && (await mettingsService.getMettingById(play.mettingId));
  if (metting) {
    const found = await readMembers(app, [metting], MettingState.fromRepository);
    return found.map(about => ({ route: '/metting', about }));
  }
  const league = play.leagueId !== null && (await leaguesService.getLeagueById(play.leagueId));
  const found = league ? await readMembers(app, [league], LeagueState.fromRepository) : [];
  return found.map(about => ({ route: '/league', about }));
}
