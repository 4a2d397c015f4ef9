/*
 * Builds the list of tools from a delivered JSON file, the user's settings and the card sets at
 * hand, and finds the games that belong to the tools. The file is checked against a schema before
 * use. getMiniAppsList decides what is visible, updateMiniAppList puts tools and games into the
 * store, and the two card functions deliver checked cards.
 */
import * as v from 'valibot';
import { reading } from '#/lists/reading';
import { GameState } from '#/models/game_state';
import { FestForOdinCard } from '#/models/miniapps/fest_for_odin_card';
import { GrandAustriaHotelCard } from '#/models/miniapps/grand_austria_hotel_card';
import type { MiniApp } from '#/models/miniapps/mini_app';
import { GameRepository } from '#/models/repository/game_repository';
import { cardSets, hasCards, readCards } from '#/modules/cards';
import type { Services } from '#/modules/services';
import { listOfTools } from '#/platform/assets';
import type { AppState } from '#/store/app_state';
import { LoadMiniAppGamesAction, LoadMiniAppsAction } from '#/store/mini_apps';

const integer = v.pipe(v.number(), v.safeInteger());
/**
 * A missing flag and a null both become false.
 */
const flag = v.nullish(v.boolean(), false);

/**
 * One entry that does not fit makes the parse throw for the whole list, whereas a file without
 * apps gives an empty one.
 */
const miniApps = v.object({
  apps: v.optional(
    v.array(
      v.object({
        id: v.string(),
        name: v.string(),
        description: v.string(),
        bggIds: v.array(integer),
        usedOnlyFromPlay: flag,
        userCanAddGames: flag,
        /** Only testers see it. */
        onlyForTest: flag,
        /** The cards that the tool needs. Without them it is hidden. */
        cards: v.optional(v.picklist(cardSets)),
      }),
    ),
    [],
  ),
});

/** The user's choices that the list of tools depends on. */
export const settingsOfMiniApps = ({ miniApps, preferences, ads }: AppState) => [
  miniApps.miniAppGames,
  preferences.test,
  // The cards come with the offers.
  ads.lastAdsSyncDate,
];

/** The tools that can be used here, each with the games that the user added. */
export async function getMiniAppsList(services: Services): Promise<MiniApp[]> {
  const { platform, store } = services;
  const json = JSON.parse(await platform.assets.readText(listOfTools));
  const { miniApps: tools, preferences } = store.getState();
  const list: MiniApp[] = [];
  // onlyForTest and cards are taken out here, as they only decide whether the tool is shown; the
  // rest becomes the MiniApp.
  for (const { onlyForTest, cards, ...app } of v.parse(miniApps, json).apps) {
    if (onlyForTest && !preferences.test) continue;
    if (cards && !(await hasCards(services, cards))) continue;
    const added = tools.miniAppGames.miniApps.find(({ miniAppId }) => miniAppId === app.id);
    // The tool's own games come first, and the set keeps the first of two equal ids: [1, 2] with
    // the added [3, 2] gives [1, 2, 3].
    list.push({ ...app, bggIds: [...new Set([...app.bggIds, ...(added?.bggIds ?? [])])] });
  }
  return list;
}

/** The tools and their games. Games of the log show at once; the others have to come from BGG. */
export const updateMiniAppList = reading(
  ['BoardGame'],
  async (services: Services, show): Promise<void> => {
    const { repository, bgg } = services;
    const apps = await getMiniAppsList(services);
    show(LoadMiniAppsAction(apps));
    // Two tools can share a game, which should be looked up once.
    const ids = [...new Set(apps.flatMap(({ bggIds }) => bggIds))];
    const rows = await repository.gamesService.getGamesByBGGIds(ids);
    const own: GameState[] = rows.map(GameState.fromRepository);
    // Shown before BGG is asked, so the games of the log are there even if that request is slow or
    // fails.
    show(LoadMiniAppGamesAction(own));
    const missing = ids.filter(id => !own.some(({ bggId }) => bggId === id));
    // Spares the request when the log knows every game.
    if (missing.length === 0) return;
    const found = await bgg.getBoardGamesUsingCacheIfPossible(missing);
    const others = found.map(game => GameRepository.fromBoardGame(game, null));
    // This takes the place of the first list, so the own games have to be in it again.
    show(LoadMiniAppGamesAction([...own, ...others.map(GameState.fromRepository)]));
  },
  settingsOfMiniApps,
);

/**
 * The stored cards are checked on each call; one that does not fit the schema rejects the promise.
 */
export const getFestForOdinCardList = async (
  services: Services,
): Promise<readonly FestForOdinCard[]> =>
  v.parse(v.array(FestForOdinCard), await readCards(services, 'odin_cards'));

export const getGrandAustriaHotelCardList = async (
  services: Services,
): Promise<readonly GrandAustriaHotelCard[]> =>
  v.parse(v.array(GrandAustriaHotelCard), await readCards(services, 'grand_hotel_austria_cards'));
