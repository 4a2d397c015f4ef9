import * as v from 'valibot';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { GameState } from '#/models/game_state';
import { type FestForOdinCard, FestForOdinCardType } from '#/models/miniapps/fest_for_odin_card';
import type { GrandAustriaHotelCard } from '#/models/miniapps/grand_austria_hotel_card';
import type { MiniApp } from '#/models/miniapps/mini_app';
import { GameRepository } from '#/models/repository/game_repository';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';
import { LoadMiniAppGamesAction, LoadMiniAppsAction } from '#/store/mini_apps';

const integer = v.pipe(v.number(), v.safeInteger());
const flag = v.nullish(v.boolean(), false);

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
        /** Not ready for everybody yet. */
        onlyForTest: flag,
      }),
    ),
    [],
  ),
});

/** Which tools there are, and what for, follows from these choices of the user. */
export const settingsOfMiniApps = ({ miniApps, preferences }: AppState) => [
  miniApps.miniAppGames,
  preferences.test,
];

/** The tools that are delivered, each with the games that the user added. */
export async function getMiniAppsList({ platform, store }: Services): Promise<MiniApp[]> {
  const json = JSON.parse(await platform.assets.readText('assets/miniapps/apps.json'));
  const { miniApps: tools, preferences } = store.getState();
  return v
    .parse(miniApps, json)
    .apps.filter(({ onlyForTest }) => preferences.test || !onlyForTest)
    .map(({ onlyForTest, ...app }) => {
      const added = tools.miniAppGames.miniApps.find(({ miniAppId }) => miniAppId === app.id);
      return { ...app, bggIds: [...new Set([...app.bggIds, ...(added?.bggIds ?? [])])] };
    });
}

/** The tools and their games. Those of the log show at once; the others have to come from BGG. */
export const updateMiniAppList = reading(
  ['BoardGame'],
  async (services: Services): Promise<void> => {
    const { repository, bgg } = services;
    const apps = await reload(services, () => getMiniAppsList(services), LoadMiniAppsAction);
    const ids = [...new Set(apps.flatMap(({ bggIds }) => bggIds))];
    await reload(
      services,
      async (show: (games: GameState[]) => void) => {
        const rows = await repository.gamesService.getGamesByBGGIds(ids);
        const own: GameState[] = rows.map(GameState.fromRepository);
        show(own);
        const missing = ids.filter(id => !own.some(({ bggId }) => bggId === id));
        if (missing.length === 0) return own;
        const found = await bgg.getBoardGamesUsingCacheIfPossible(missing);
        const others = found.map(game => GameRepository.fromBoardGame(game, null));
        return [...own, ...others.map(GameState.fromRepository)];
      },
      LoadMiniAppGamesAction,
    );
  },
  settingsOfMiniApps,
);

const odinCards = v.array(
  v.object({
    number: v.string(),
    name: v.string(),
    points: integer,
    description: v.string(),
    type: v.picklist(FestForOdinCardType),
  }),
);

const austriaCards = v.array(v.object({ id: integer, name: v.string(), description: v.string() }));

/** Cards are there in two languages, and Spanish is closer to its neighbours. */
async function readCards({ platform, texts }: Services, name: string): Promise<unknown> {
  const language = texts.lang === 'es' ? 'es' : 'en';
  return JSON.parse(await platform.assets.readText(`assets/miniapps/${name}_${language}.json`));
}

export const getFestForOdinCardList = async (
  services: Services,
): Promise<readonly FestForOdinCard[]> =>
  v.parse(odinCards, await readCards(services, 'odin_cards'));

export const getGrandAustriaHotelCardList = async (
  services: Services,
): Promise<readonly GrandAustriaHotelCard[]> =>
  v.parse(austriaCards, await readCards(services, 'grand_hotel_austria_cards'));
