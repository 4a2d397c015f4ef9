import type { App } from '#/app/app';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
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

const updatePeriods = reading(['Plays', 'PlayersPlays', 'BoardGame'], (app: App) =>
  reload(
    app,
    () => readPeriods(app),
    ({ general }) => LoadGeneralInfoRangePlaysAction(general),
    ({ sixMonths }) => LoadSixMonthsInfoRangePlaysAction(sixMonths),
    ({ oneMonth }) => LoadOneMonthInfoRangePlaysAction(oneMonth),
  ),
);

export const StatsMonthViewModel = {
  select: ({ dashboard }: AppState) => ({
    oneMonth: dashboard.oneMonthInfoRangePlays,
    sixMonths: dashboard.sixMonthsInfoRangePlays,
    general: dashboard.generalInfoRangePlays,
  }),

  reads: [updatePeriods],

  operations: () => ({}),
};

async function readPeriods({ repository }: App) {
  const [oneMonth, sixMonths, general] = await Promise.all([
    readPeriod(repository, 'MONTHS_1'),
    readPeriod(repository, 'MONTHS_6'),
    readPeriod(repository, 'ALL'),
  ]);
  return { oneMonth, sixMonths, general };
}

async function readPeriod(
  { countsService, gamesService }: App['repository'],
  playRange: PlayRange,
): Promise<InfoRangePlays> {
  const days = PlayRangeState.getDays({ ...PlayRangeState.init(), playRange });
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
