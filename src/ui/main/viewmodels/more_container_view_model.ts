/*
 * Supplies the More section with its list of sections, how much each holds, and the operations
 * started from there. One table ties a section to a function that takes its count from the state
 * and, where needed, to the reading that fills that state. The counts are read for the sections
 * that stand in More at that time, and select then derives what is shown from the store alone.
 */
import type { App } from '#/app/app';
import { readIfChanged } from '#/app/keep_current';
import { updateCampaigns } from '#/lists/campaigns';
import { updateChallenges } from '#/lists/challenges';
import { updateLeagues } from '#/lists/leagues';
import { updateLents } from '#/lists/lents';
import { updateLocations } from '#/lists/locations';
import { updateMettings } from '#/lists/mettings';
import { updatePlayers } from '#/lists/players';
import { type Reading, reading } from '#/lists/reading';
import type { BoardgameTab } from '#/models/enumerations';
import { DownloadServerModule } from '#/modules/download_server_module';
import type { AppState } from '#/store/app_state';
import { LoadCountPlaysMoreAction } from '#/store/more';
import { hasAssistants } from '#/ui/assistants/open_assistants';
import { openGame } from '#/ui/game_show/open_game';
import { openSection } from '#/ui/main/open_section';
import { splitSections } from '#/ui/main/sections';
import { askForGame } from '#/ui/widgets/games/ask_for_game';

type Counted = Readonly<{
  /** Null while nobody knows. */
  count: (state: AppState) => number | null;
  /**
   * Left out where the count needs no reading of its own, as with the shop, whose offers are
   * counted straight from the state.
   */
  load?: Reading;
}>;

/** How much there is in a section, for those that say it. */
const counted: Readonly<Record<BoardgameTab, Counted | null>> = {
  DASHBOARD: null,
  FRIENDS: null,
  GAMES: null,
  PLAYS: null,
  MORE: null,
  PLAYERS: { count: ({ players }) => players.players?.length ?? null, load: updatePlayers },
  LOCATIONS: {
    // An empty list gives 0, as ?? replaces only null and undefined. Null is left for a list that
    // has not been read.
    count: ({ locations }) => locations.locations?.length ?? null,
    load: updateLocations,
  },
  LENTS: { count: ({ lents }) => lents.lents?.length ?? null, load: updateLents },
  CHALLENGES: {
    count: ({ challenges }) => challenges.challenges?.length ?? null,
    load: updateChallenges,
  },
  METTINGS: { count: ({ mettings }) => mettings.mettings?.length ?? null, load: updateMettings },
  SHOP: { count: ({ ads }) => ads.ads.length },
  HOTNESS: null,
  SEARCH: null,
  RANKING: null,
  CREDITS: null,
  COMPARE_PLAYERS: null,
  LEAGUES: { count: ({ leagues }) => leagues.leagues?.length ?? null, load: updateLeagues },
  CAMPAIGNS: {
    count: ({ campaigns }) => campaigns.campaigns?.length ?? null,
    load: updateCampaigns,
  },
};

/**
 * The tables of all counted lists are named here, whichever sections stand in More, because the
 * user can move a section there later.
 */
const readCounts = reading(
  Object.values(counted).flatMap(each => each?.load?.tables ?? []),
  async (app: App, show) => {
    const { inMore } = splitSections(app.store.getState());
    // All run side by side, and only the first result is used. A section without a reading adds an
    // empty value, which Promise.all lets through. If one of them fails, the number of plays is
    // not shown either.
    const [countPlays] = await Promise.all([
      app.repository.countsService.getPlays(),
      // The sections themselves then have nothing left to read.
      ...inMore.map(tab => counted[tab]?.load && readIfChanged(app, counted[tab].load)),
    ]);
    show(LoadCountPlaysMoreAction(countPlays));
  },
  state => splitSections(state).inMore,
);

/**
 * A section that is not counted gets 0, not null, so null keeps its one meaning: not known yet.
 * With GAMES and PLAYERS in More and no players read, the counts are 0 and null.
 */
export const MoreContainerViewModel = {
  select: (state: AppState) => {
    const { inMore } = splitSections(state);
    return {
      sections: inMore.map(tab => ({ tab, count: counted[tab] ? counted[tab].count(state) : 0 })),
      countPlays: state.more.countPlays,
      hasAssistants: hasAssistants(state),
    };
  },

  reads: [readCounts],

  operations: (app: App) => ({
    /** Offers and assistants that there are since yesterday. */
    loadFromServer: () => DownloadServerModule.loadFromServer(app),
    changeTab: (tab: BoardgameTab) => openSection(app, tab),
    async createGame() {
      // Without a chosen game nothing is opened.
      const game = await askForGame(app);
      if (game) await openGame(app, game);
    },
  }),
};
