/*
 * Reads the plays and the dashboard's numbers from the repository and puts them in the store. The
 * wrapper `reading` ties each reader to the tables and settings that make it out of date, and
 * hands it a `show` that ignores answers to a former choice. For the plays section the layout
 * decides the path: the calendar is read in one go, while the list first turns a search or a
 * period into ordered ids and then loads the plays in parts.
 */
import { firstDayMonth, lastDayMonth } from '#/extensions/date_time';
import { prepareToFind } from '#/extensions/find_by_name';
import { reading } from '#/lists/reading';
import { PlayRangeState } from '#/models/play_range_state';
import { PlayState } from '#/models/play_state';
import { readGamesByIds } from '#/modules/collection';
import { DashboardModule } from '#/modules/dashboard_module';
import { PlaysModule } from '#/modules/plays_module';
import { readManyPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import { LoadCollectionAction, LoadLastPlaysDashboardAction } from '#/store/dashboard';
import { LoadEventsPlaysAction, LoadingPlaysAction, LoadPlaysAction } from '#/store/plays';

/** Reads the plays section: a period, the result of a search, or the calendar. */
export const updateShownPlays = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (services: Services, show, isWanted): Promise<void> => {
    const { store } = services;
    // Goes straight to the store, as the flag is no answer that `show` might have to drop.
    store.dispatch(LoadingPlaysAction(true));
    try {
      if (store.getState().preferences.playsListLayout === 'CALENDAR') {
        show(...(await readCalendar(services)));
      } else {
        // The generator continues only after `show` has returned, so a partial list is on display
        // before the next part is read.
        for await (const plays of readList(services, isWanted)) show(LoadPlaysAction(plays));
      }
    } finally {
      // A newer choice of the user is still being read.
      if (isWanted()) store.dispatch(LoadingPlaysAction(false));
    }
  },
  ({ preferences, plays }) => [
    preferences.playsListLayout,
    plays.playRange,
    plays.tags,
    plays.searchedText,
    plays.date,
    plays.calendarRange,
  ],
);

/** The plays of the chosen day, and the marks of the calendar: they need no more than dates and games. */
async function readCalendar(services: Services) {
  const { date, calendarRange } = services.store.getState().plays;
  // Without a range from the calendar, the marks cover the month of the selected day: for 10
  // March, the whole of March.
  const [start, end] = calendarRange ?? [firstDayMonth(date), lastDayMonth(date)];
  const [plays, rows] = await Promise.all([
    PlaysModule.getPlays(services, date),
    services.repository.playsService.getPlaysByInterval(start, end),
  ]);
  const games = await readGamesByIds(
    services,
    rows.map(({ gameId }) => gameId),
  );
  const gameOf = new Map(games.map(game => [game.id, game]));
  // A row whose game was not found gives an empty array, which `flatMap` drops, so it has no mark.
  const events = rows.flatMap(row => {
    const game = gameOf.get(row.gameId);
    return game ? PlayState.fromRepository(row, game, null, []) : [];
  });
  return [LoadPlaysAction(plays), LoadEventsPlaysAction(events)] as const;
}

/** The newest plays come first, followed by the former list; then the whole new list. */
async function* readList(
  services: Services,
  isWanted: () => boolean,
): AsyncGenerator<readonly PlayState[]> {
  const { repository, store } = services;
  // Taken before the first `await`, so these are the same choices that `isWanted` compares with
  // later.
  const { playRange, tags, searchedText } = store.getState().plays;
  const ids = await (searchedText
    ? findIds(repository, searchedText)
    : getIdsInRange(repository, playRange));
  // A search ignores the selected tags.
  const isShown = (play: PlayState) =>
    searchedText !== '' || tags.length === 0 || play.tags.some(tag => tags.includes(tag));
  const plays: PlayState[] = [];
  for await (const part of readManyPlays(repository, ids)) {
    // Checked once per part: after a new choice the run ends with the part it has just received,
    // and yields nothing more.
    if (!isWanted()) return;
    // Must be noted before the push, which makes `plays` longer.
    const isFirst = plays.length === 0;
    plays.push(...part);
    // If the first part already holds everything, the last `yield` is enough and the list is shown
    // once.
    if (isFirst && plays.length < ids.length) {
      // The order matters: a later entry of the map replaces an earlier one with the same id, so
      // plays just read win over their former versions in the store.
      const known = [...store.getState().plays.plays, ...plays];
      const playOf = new Map(known.map(play => [play.id, play]));
      // Going through `ids` gives the new order and leaves out former plays that are no longer in
      // the selection. Ids that are not known yet are skipped, so a first list can be shorter than
      // the final one.
      yield ids.flatMap(id => playOf.get(id) ?? []).filter(isShown);
    }
  }
  // Also reached when there are no ids: the empty list then replaces the former one.
  yield plays.filter(isShown);
}

function getIdsInRange(
  { playsService }: Services['repository'],
  range: PlayRangeState,
): Promise<number[]> {
  // A first day of null means no limits at all, so `last` is not looked at then.
  const [first, last] = PlayRangeState.getDays(range);
  return first === null
    ? playsService.getAllPlayIds()
    : playsService.getPlayIdsByInterval(first, last);
}

/** The plays of the games with such a name. Games that left the collection still have their plays. */
async function findIds(
  { gamesService, playsService }: Services['repository'],
  text: string,
): Promise<number[]> {
  // The text and the names are prepared in the same way, so `HARB` finds "Harbour". The match may
  // be anywhere in the name, as `hafen` in "Fährhafen".
  const searched = prepareToFind(text);
  const games = await gamesService.getNames();
  const found = games.filter(({ name }) => prepareToFind(name).includes(searched));
  return playsService.getPlayIdsByGames(found.map(({ id }) => id));
}

/**
 * Has no settings, so no choice of the user makes it out of date, only a change of these tables.
 */
export const updateLastPlays = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (services: Services, show): Promise<void> =>
    show(LoadLastPlaysDashboardAction(await PlaysModule.getLastPlays(services))),
);

/** The numbers of the dashboard. */
export const updateColletions = reading(
  ['Plays', 'PlayersPlays', 'Player', 'BoardGame'],
  async (services: Services, show): Promise<void> => {
    // The values used here must also be in the settings below, or a change of one would not start
    // a new run.
    const { preferences, games } = services.store.getState();
    const collection = await DashboardModule.getCollection(
      services,
      preferences.statsDashboardUser1,
      preferences.statsDashboardUser2,
      games.showExpansion,
    );
    show(LoadCollectionAction(collection));
  },
  ({ preferences, games }) => [
    preferences.statsDashboardUser1,
    preferences.statsDashboardUser2,
    games.showExpansion,
  ],
);
