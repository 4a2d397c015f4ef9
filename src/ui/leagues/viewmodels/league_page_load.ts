/*
 * Reads the current league again from the repository, together with its plays, the complex games,
 * the photos and the standings, and shows them in one go. The store only tells which league is
 * meant; its contents are replaced by what was read.
 */
import type { App } from '#/app/app';
import { closeGone } from '#/app/close_gone';
import { readComplexGames } from '#/lists/complex_games';
import { readLeagues } from '#/lists/leagues';
import { reading } from '#/lists/reading';
import { PlaysModule } from '#/modules/plays_module';
import { PlaysCommons } from '#/statistics/plays_commons';
import {
  LoadComplexGamesCurrentLeagueAction,
  LoadImagesCurrentLeagueAction,
  LoadPlayersCurrentLeagueAction,
  LoadPlaysCurrentLeagueAction,
  UpdateCurrentLeagueAction,
} from '#/store/current_league';
import { playTables, readPhotos } from '#/ui/widgets/plays/viewmodels/read_photos';

/** The league as it is now, and what its plays add up to. */
export const readLeague = reading(
  ['League', 'ComplexGame', ...playTables],
  async (app: App, show) => {
    const { store, repository } = app;
    const { league: shown } = store.getState().currentLeague;
    if (!shown) return;
    const row = await repository.leaguesService.getLeagueById(shown.id);
    // The league has been deleted in the meantime, so its page is closed.
    if (!row) return closeGone(app, '/league', shown.id);
    // These three do not depend on each other and run together. The photos have to wait, since
    // they are looked up by the plays.
    const [[league], plays, complexGames] = await Promise.all([
      readLeagues(app, [row]),
      PlaysModule.getPlaysByLeague(app, row.id),
      readComplexGames(app),
    ]);
    const images = await readPhotos(app, plays);
    if (!league) return;
    const standings = PlaysCommons.getPlayersScore(league.players, plays, complexGames);
    // Everything is handed over in a single call at the end, so standings and plays come from the
    // same reading.
    show(
      UpdateCurrentLeagueAction(league),
      LoadComplexGamesCurrentLeagueAction(complexGames),
      LoadPlayersCurrentLeagueAction(standings),
      LoadImagesCurrentLeagueAction(images),
      LoadPlaysCurrentLeagueAction(plays),
    );
  },
);
