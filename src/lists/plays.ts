import { firstDayMonth, lastDayMonth } from '#/extensions/date_time';
import { prepareToFind } from '#/extensions/find_by_name';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { whileLoading } from '#/lists/while_loading';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayState } from '#/models/play_state';
import { readGamesByIds } from '#/modules/collection';
import { DashboardModule } from '#/modules/dashboard_module';
import { PlaysModule } from '#/modules/plays_module';
import { readManyPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { LoadCollectionAction, LoadLastPlaysDashboardAction } from '#/store/dashboard';
import { LoadEventsPlaysAction, LoadingPlaysAction, LoadPlaysAction } from '#/store/plays';

/** The plays section: the list of a period or what was searched for, or the calendar. */
export const updateShownPlays = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  (services: Services) =>
    whileLoading(services, LoadingPlaysAction, () => {
      const { playsListLayout } = services.store.getState().preferences;
      return playsListLayout === 'CALENDAR' ? updateCalendar(services) : updateListPlays(services);
    }),
  ({ preferences, plays }) => [
    preferences.playsListLayout,
    plays.playRange,
    plays.tags,
    plays.searchedText,
    plays.date,
    plays.calendarRange,
  ],
);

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
  const read = async () => {
    const rows = await services.repository.playsService.getPlaysByInterval(from, to);
    const games = await readGamesByIds(
      services,
      rows.map(({ gameId }) => gameId),
    );
    const gameOf = new Map(games.map(game => [game.id, game]));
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
  );
}

function getIdsInRange({ repository }: Services, range: PlayRangeState): Promise<number[]> {
  const [first, last] = PlayRangeState.getDays(range);
  return first === null
    ? repository.playsService.getAllPlayIds()
    : repository.playsService.getPlayIdsByInterval(first, last);
}

/** The plays of the games with such a name, whatever the period and the tags. */
export async function updateListPlaysSearchingText(
  services: Services,
  text: string,
): Promise<void> {
  const { gamesService, playsService } = services.repository;
  const searched = prepareToFind(text);
  const findIds = async () => {
    // A game that was taken out of the collection still has its plays.
    const games = await gamesService.getNames();
    const found = games.filter(({ name }) => prepareToFind(name).includes(searched));
    return playsService.getPlayIdsByGames(found.map(({ id }) => id));
  };
  await reload(services, async show => readList(services, await findIds(), show), LoadPlaysAction);
}

/** The newest plays show at once; until the others are read, they stay as they were. */
async function readList(
  { repository, store }: Services,
  ids: readonly number[],
  show: (plays: PlayState[]) => void,
  isWanted = (_: PlayState) => true,
): Promise<PlayState[]> {
  const plays: PlayState[] = [];
  for await (const part of readManyPlays(repository, ids)) {
    const isFirst = plays.length === 0;
    plays.push(...part);
    if (isFirst && plays.length < ids.length) {
      const known = [...store.getState().plays.plays, ...plays];
      const playOf = new Map(known.map(play => [play.id, play]));
      show(ids.flatMap(id => playOf.get(id) ?? []).filter(isWanted));
    }
  }
  return plays.filter(isWanted);
}

export const updateLastPlays = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (services: Services): Promise<void> => {
    await reload(services, () => PlaysModule.getLastPlays(services), LoadLastPlaysDashboardAction);
  },
);

/** The numbers of the dashboard. */
export const updateColletions = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame'],
  async (services: Services): Promise<void> => {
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
  },
  ({ preferences, games }) => [
    preferences.statsDashboardUser1,
    preferences.statsDashboardUser2,
    games.showExpansion,
  ],
);
