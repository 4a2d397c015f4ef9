/*
 * Feeds the dashboard with play figures for three periods: one month, six months and everything.
 * The reading gets the three periods side by side and hands them over in one call to show, as
 * three actions. select then picks the three results from the dashboard state, where null or
 * filled values pass through untouched.
 */
import type { App } from '#/app/app';
import { reading } from '#/lists/reading';
import type { PlayRange } from '#/models/enumerations';
import { GameState } from '#/models/game_state';
import type { InfoRangePlays } from '#/models/info_range_plays';
import { PlayRangeState } from '#/models/play_range_state';
import type { AppState } from '#/store/app_state';
import {
  LoadGeneralInfoRangePlaysAction,
  LoadOneMonthInfoRangePlaysAction,
  LoadSixMonthsInfoRangePlaysAction,
} from '#/store/dashboard';

const shownGames = 4;

const updatePeriods = reading(['Plays', 'PlayersPlays', 'BoardGame'], async (app: App, show) => {
  // The names follow the order of the calls below, so a period that is moved in one list must be
  // moved in the other.
  const [oneMonth, sixMonths, general] = await Promise.all([
    readPeriod(app, 'MONTHS_1'),
    readPeriod(app, 'MONTHS_6'),
    readPeriod(app, 'ALL'),
  ]);
  show(
    LoadGeneralInfoRangePlaysAction(general),
    LoadSixMonthsInfoRangePlaysAction(sixMonths),
    LoadOneMonthInfoRangePlaysAction(oneMonth),
  );
});

export const StatsMonthViewModel = {
  select: ({ dashboard }: AppState) => ({
    oneMonth: dashboard.oneMonthInfoRangePlays,
    sixMonths: dashboard.sixMonthsInfoRangePlays,
    general: dashboard.generalInfoRangePlays,
  }),

  reads: [updatePeriods],

  operations: () => ({}),
};

/**
 * Splits the favourites, a map from game id to number of plays, from the other counts and looks up
 * the games by its keys. The sort runs after the lookup, so the result does not depend on the
 * order in which the games come back. With favourites 7 → 2 and 9 → 5, game 9 comes first with 5
 * plays, then game 7 with 2.
 */
async function readPeriod({ repository }: App, playRange: PlayRange): Promise<InfoRangePlays> {
  const days = PlayRangeState.getDays({ ...PlayRangeState.init(), playRange });
  const { countsService, gamesService } = repository;
  const { favourites, ...counts } = await countsService.getPeriod(days, shownGames);
  const games = await gamesService.getGamesByIds([...favourites.keys()]);
  return {
    ...counts,
    games: games
      .map(row => ({
        game: GameState.fromRepository(row),
        playsCount: favourites.get(row.id) ?? 0,
      }))
      .sort((a, b) => b.playsCount - a.playsCount),
  };
}
