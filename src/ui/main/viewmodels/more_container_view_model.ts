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
  load: Reading;
}>;

/** Until it has been read for the first time, an empty list says nothing. */
const countOf = (list: readonly unknown[], loading: boolean): number | null =>
  loading && list.length === 0 ? null : list.length;

/** The sections that say how much there is in them. */
const counted: Readonly<Partial<Record<BoardgameTab, Counted>>> = {
  PLAYERS: {
    count: ({ players }) => countOf(players.players, players.loading),
    load: updatePlayers,
  },
  LOCATIONS: {
    count: ({ locations }) => countOf(locations.locations, locations.loading),
    load: updateLocations,
  },
  LENTS: {
    count: ({ lents }) => countOf(lents.lents, lents.loading),
    load: updateLents,
  },
  METTINGS: {
    count: ({ mettings }) => countOf(mettings.mettings, mettings.loading),
    load: updateMettings,
  },
  CHALLENGES: {
    count: ({ challenges }) => countOf(challenges.challenges, challenges.loading),
    load: updateChallenges,
  },
  LEAGUES: {
    count: ({ leagues }) => countOf(leagues.leagues, leagues.loading),
    load: updateLeagues,
  },
  CAMPAIGNS: {
    count: ({ campaigns }) => countOf(campaigns.campaigns, campaigns.loading),
    load: updateCampaigns,
  },
};

const readCounts = reading(
  Object.values(counted).flatMap(({ load }) => load.tables),
  async (app: App, show) => {
    const { inMore } = splitSections(app.store.getState());
    const { playsService } = app.repository;
    const [countPlays] = await Promise.all([
      playsService.getCountPlays({ sumQuantities: true }),
      // The sections themselves then have nothing left to read.
      ...inMore.map(tab => counted[tab] && readIfChanged(app, counted[tab].load)),
    ]);
    show(LoadCountPlaysMoreAction(countPlays ?? 0));
  },
  state => splitSections(state).inMore,
);

export const MoreContainerViewModel = {
  select: (state: AppState) => {
    const { inMore } = splitSections(state);
    const countIn = (tab: BoardgameTab) => {
      if (tab === 'SHOP') return state.ads.ads.length;
      return counted[tab] ? counted[tab].count(state) : 0;
    };
    return {
      sections: inMore.map(tab => ({ tab, count: countIn(tab) })),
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
      const game = await askForGame(app);
      if (game) await openGame(app, game);
    },
  }),
};
