import type { App } from '#/app/app';
import { PlaysCommons } from '#/commons/plays_commons';
import { reload } from '#/commons/reload';
import { addDays, now } from '#/extensions/date_time';
import type { InfoRangePlays } from '#/models/info_range_plays';
import type { AppState } from '#/store/app_state';
import {
  LoadGeneralInfoRangePlaysAction,
  LoadOneMonthInfoRangePlaysAction,
  LoadSixMonthsInfoRangePlaysAction,
} from '#/store/dashboard';

/** The favourites of a period; the rest of thousands would only fill the memory. */
const shownGames = 4;

export const StatsMonthViewModel = {
  select: ({ dashboard }: AppState) => ({
    oneMonth: dashboard.oneMonthInfoRangePlays,
    sixMonths: dashboard.sixMonthsInfoRangePlays,
    general: dashboard.generalInfoRangePlays,
    /** Whenever it changes, so may all others. */
    countPlays: dashboard.collection.countPlays,
  }),

  operations: (app: App) => ({
    reload: () =>
      reload(
        app,
        () => readPeriods(app),
        ({ general }) => LoadGeneralInfoRangePlaysAction(general),
        ({ sixMonths }) => LoadSixMonthsInfoRangePlaysAction(sixMonths),
        ({ oneMonth }) => LoadOneMonthInfoRangePlaysAction(oneMonth),
      ),
  }),
};

async function readPeriods({ repository }: App) {
  const plays = await repository.statisticsService.getInfoGenericRepository();
  const games = await repository.gamesService.getGamesByIds([
    ...new Set(plays.map(({ gameId }) => gameId)),
  ]);
  const current = now();
  const lastDays = (days: number) => {
    const start = addDays(current, -days);
    return plays.filter(({ playDate }) => start < playDate && playDate < current);
  };
  const addUp = (played: typeof plays): InfoRangePlays => {
    const info = PlaysCommons.getInfoRangePlays(games, played);
    return { ...info, games: info.games.slice(0, shownGames) };
  };
  return { general: addUp(plays), sixMonths: addUp(lastDays(180)), oneMonth: addUp(lastDays(30)) };
}
