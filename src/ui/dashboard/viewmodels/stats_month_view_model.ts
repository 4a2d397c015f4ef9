import type { App } from '#/app/app';
import { addDays, now } from '#/extensions/date_time';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { GameState } from '#/models/game_state';
import type { InfoRangePlays } from '#/models/info_range_plays';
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
  const end = now();
  const lastDays = (days: number) => readPeriod(repository, addDays(end, -days), end);
  const [oneMonth, sixMonths, general] = await Promise.all([
    lastDays(30),
    lastDays(180),
    readPeriod(repository, null, null),
  ]);
  return { oneMonth, sixMonths, general };
}

async function readPeriod(
  { countsService, gamesService }: App['repository'],
  start: string | null,
  end: string | null,
): Promise<InfoRangePlays> {
  const { favourites, ...counts } = await countsService.getPeriod(start, end, shownGames);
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
