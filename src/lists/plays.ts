import { firstDayMonth, lastDayMonth, now } from '#/extensions/date_time';
import { getQuantityPlays } from '#/extensions/list';
import { prepareToSearch } from '#/extensions/string';
import { updateMe } from '#/lists/players';
import { reload } from '#/lists/reload';
import { GameState } from '#/models/game_state';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayState } from '#/models/play_state';
import { DashboardModule } from '#/modules/dashboard_module';
import { PlaysModule } from '#/modules/plays_module';
import { readManyPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { LoadCollectionAction, LoadLastPlaysDashboardAction } from '#/store/dashboard';
import { LoadCountPlaysAction, LoadEventsPlaysAction, LoadPlaysAction } from '#/store/plays';

/** Everything that shows plays outside of the pages: the list or calendar, and the dashboard. */
export async function updateAllPlays(services: Services): Promise<void> {
  await updateMe(services);
  const { preferences } = services.store.getState();
  if (preferences.playsListLayout === 'CALENDAR') await updateCalendar(services);
  else await updateListPlays(services);
  await updateLastPlays(services);
  await updateColletions(services);
}

async function updateCalendar(services: Services): Promise<void> {
  const { date, calendarRange } = services.store.getState().plays;
  const [start, end] = calendarRange ?? [firstDayMonth(date), lastDayMonth(date)];
  await Promise.all([updatePlays(services, date), updateEvents(services, start, end)]);
}

/** The plays of one day. */
export async function updatePlays(services: Services, day: string): Promise<void> {
  await reload(services, () => PlaysModule.getPlays(services, day), LoadPlaysAction);
}

/** The marks of the calendar from one day to another: they need no more than dates and games. */
export async function updateEvents(services: Services, from: string, to: string): Promise<void> {
  const { playsService, gamesService } = services.repository;
  const read = async () => {
    const rows = await playsService.getPlaysByInterval(from, to);
    const games = await gamesService.getGamesByIds([...new Set(rows.map(({ gameId }) => gameId))]);
    const gameOf = new Map(games.map(game => [game.id, GameState.fromRepository(game)]));
    return rows.flatMap(row => {
      const game = gameOf.get(row.gameId);
      return game ? PlayState.fromRepository(row, game, null, []) : [];
    });
  };
  await reload(services, read, LoadEventsPlaysAction);
}

/** What the user searched for, or else the plays of the chosen period with one of the chosen tags. */
export async function updateListPlays(services: Services): Promise<void> {
  const { playRange, tags, searchedText } = services.store.getState().plays;
  if (searchedText) return updateListPlaysSearchingText(services, searchedText);
  const hasTag = (play: PlayState) =>
    tags.length === 0 || play.tags.some(tag => tags.includes(tag));
  await reload(
    services,
    async show => readList(services, await getIdsInRange(services, playRange), show, hasTag),
    LoadPlaysAction,
    plays =>
      LoadCountPlaysAction({ countAllPlays: plays.length, sumAllPlays: getQuantityPlays(plays) }),
  );
}

function getIdsInRange({ repository }: Services, range: PlayRangeState): Promise<number[]> {
  const [start, end] = PlayRangeState.getRange(range);
  return start === null && end === null
    ? repository.playsService.getAllPlayIds()
    : repository.playsService.getPlayIdsByInterval(start ?? '0001-01-01', end ?? now());
}

/** The plays of the games with such a name, whatever the period and the tags. */
export async function updateListPlaysSearchingText(
  services: Services,
  text: string,
): Promise<void> {
  const { gamesService, playsService } = services.repository;
  const searched = prepareToSearch(text);
  const findIds = async () => {
    // A game that was taken out of the collection still has its plays.
    const games = await gamesService.getNames();
    const found = games.filter(({ name }) => prepareToSearch(name).includes(searched));
    return playsService.getPlayIdsByGames(found.map(({ id }) => id));
  };
  await reload(services, async show => readList(services, await findIds(), show), LoadPlaysAction);
}

/** An empty list shows the newest plays while the others are still on their way. */
async function readList(
  { repository, store }: Services,
  ids: readonly number[],
  show: (plays: PlayState[]) => void,
  isWanted = (_: PlayState) => true,
): Promise<PlayState[]> {
  const plays: PlayState[] = [];
  for await (const part of readManyPlays(repository, ids)) {
    plays.push(...part.filter(isWanted));
    const isEmpty = store.getState().plays.plays.length === 0;
    if (isEmpty && plays.length < ids.length) show([...plays]);
  }
  return plays;
}

export async function updateLastPlays(services: Services): Promise<void> {
  await reload(services, () => PlaysModule.getLastPlays(services), LoadLastPlaysDashboardAction);
}

/** The numbers of the dashboard. */
export async function updateColletions(services: Services): Promise<void> {
  const { preferences, games } = services.store.getState();
  const { statsDashboardUser1, statsDashboardUser2 } = preferences;
  const read = () =>
    DashboardModule.getCollection(
      services,
      statsDashboardUser1,
      statsDashboardUser2,
      games.showExpansion,
    );
  await reload(services, read, LoadCollectionAction);
}
