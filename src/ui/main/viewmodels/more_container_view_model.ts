import type { App } from '#/app/app';
import { sendBoardgameTab } from '#/extensions/analytics';
import { updateCampaigns } from '#/lists/campaigns';
import { updateChallenges } from '#/lists/challenges';
import { updateLeagues } from '#/lists/leagues';
import { updateLents } from '#/lists/lents';
import { updateLocations } from '#/lists/locations';
import { updateMettings } from '#/lists/mettings';
import { updatePlayers } from '#/lists/players';
import type { BoardgameTab } from '#/models/enumerations';
import { createGame } from '#/modules/new_game';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';
import { LoadCurrentGameAction } from '#/store/current_game';
import { LoadCountPlaysMoreAction } from '#/store/more';
import { TabAction } from '#/store/tab';
import { splitSections } from '#/ui/main/section_order';

type Counted = Readonly<{
  count: (state: AppState) => number;
  load: (services: Services) => Promise<unknown>;
}>;

/** The sections that say how much there is in them. */
const counted: Readonly<Partial<Record<BoardgameTab, Counted>>> = {
  PLAYERS: {
    count: state => state.players.players.length,
    load: updatePlayers,
  },
  LOCATIONS: {
    count: state => state.locations.locations.length,
    load: updateLocations,
  },
  LENTS: { count: state => state.lents.lents.length, load: updateLents },
  METTINGS: {
    count: state => state.mettings.mettings.length,
    load: updateMettings,
  },
  CHALLENGES: {
    count: state => state.challenges.challenges.length,
    load: updateChallenges,
  },
  LEAGUES: { count: state => state.leagues.leagues.length, load: updateLeagues },
  CAMPAIGNS: {
    count: state => state.campaigns.campaigns.length,
    load: updateCampaigns,
  },
};

export const MoreContainerViewModel = {
  select: (state: AppState) => {
    const { inMore } = splitSections(state.preferences);
    return {
      sections: inMore.map(tab => ({ tab, count: counted[tab]?.count(state) ?? 0 })),
      countPlays: state.more.countPlays,
    };
  },

  operations: (app: App) => ({
    async loadMoreData() {
      const { inMore } = splitSections(app.store.getState().preferences);
      const { playsService } = app.repository;
      const [countPlays] = await Promise.all([
        playsService.getCountPlays({ sumQuantities: true }),
        ...inMore.map(tab => counted[tab]?.load(app)),
      ]);
      app.store.dispatch(LoadCountPlaysMoreAction(countPlays ?? 0));
    },
    changeTab(tab: BoardgameTab) {
      sendBoardgameTab(app.platform.analytics, tab);
      app.store.dispatch(TabAction(tab));
    },
    /** The new game is the current one afterwards. */
    async createGame(name: string) {
      const game = await createGame(app, name);
      app.store.dispatch(LoadCurrentGameAction({ game, useBreadcrumbs: false }));
    },
  }),
};
