import type { ComponentType } from 'react';
import type { App } from '#/app/app';
import type { Later } from '#/app/load_later';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { BoardgameTab } from '#/models/enumerations';
import type { IconName } from '#/res/res_icons';
import { AdsState } from '#/store/ads';
import type { AppState } from '#/store/app_state';
import { DashboardSection } from '#/ui/dashboard/dashboard_section';

/** The parts of a section of the main screen. */
export type Section = Readonly<{
  /** Its content. It fills the screen between the bars and scrolls by itself. */
  View: ComponentType;
  /** The controls at the end of the top bar. */
  Actions?: ComponentType;
  /** The action of the round button. */
  add?: Readonly<{ label: TextKey; icon?: IconName; run: (app: App) => void }>;
}>;

type Entry = Readonly<{
  section: Later<Section>;
  /**
   * It asks BGG or a shop for news as soon as it is drawn. So it is drawn each time it is opened, and
   * only then; the others stay in the page.
   */
  opensAnew: boolean;
}>;

const later = (load: () => Promise<Section>): Later<Section> => ({ loaded: null, load });

/** Every section of the main screen. */
export const sections: Readonly<Record<BoardgameTab, Entry>> = {
  DASHBOARD: {
    opensAnew: false,
    section: { loaded: DashboardSection, load: async () => DashboardSection },
  },

  FRIENDS: {
    opensAnew: true,
    section: later(() => import('#/ui/explore/explore_section').then(file => file.ExploreSection)),
  },

  GAMES: {
    opensAnew: false,
    section: later(() => import('#/ui/games/games_section').then(file => file.GamesSection)),
  },

  PLAYS: {
    opensAnew: false,
    section: later(() => import('#/ui/plays/plays_section').then(file => file.PlaysSection)),
  },

  MORE: {
    opensAnew: false,
    section: later(() => import('#/ui/main/more_section').then(file => file.MoreSection)),
  },

  PLAYERS: {
    opensAnew: false,
    section: later(() => import('#/ui/players/players_section').then(file => file.PlayersSection)),
  },

  LOCATIONS: {
    opensAnew: false,
    section: later(() =>
      import('#/ui/locations/locations_section').then(file => file.LocationsSection),
    ),
  },

  LENTS: {
    opensAnew: false,
    section: later(() => import('#/ui/lents/lents_section').then(file => file.LentsSection)),
  },

  CHALLENGES: {
    opensAnew: false,
    section: later(() =>
      import('#/ui/challenges/challenges_section').then(file => file.ChallengesSection),
    ),
  },

  METTINGS: {
    opensAnew: false,
    section: later(() =>
      import('#/ui/mettings/mettings_section').then(file => file.MettingsSection),
    ),
  },

  SHOP: {
    opensAnew: true,
    section: later(() => import('#/ui/shop/shop_section').then(file => file.ShopSection)),
  },

  HOTNESS: {
    opensAnew: true,
    section: later(() => import('#/ui/explore/hotness_section').then(file => file.HotnessSection)),
  },

  SEARCH: {
    opensAnew: true,
    section: later(() => import('#/ui/explore/search_section').then(file => file.SearchSection)),
  },

  RANKING: {
    opensAnew: true,
    section: later(() => import('#/ui/explore/ranking_section').then(file => file.RankingSection)),
  },

  CREDITS: {
    opensAnew: true,
    section: later(() => import('#/ui/credits/credits_section').then(file => file.CreditsSection)),
  },

  COMPARE_PLAYERS: {
    opensAnew: false,
    section: later(() =>
      import('#/ui/compare_players/compare_players_section').then(
        file => file.ComparePlayersSection,
      ),
    ),
  },

  LEAGUES: {
    opensAnew: false,
    section: later(() => import('#/ui/leagues/leagues_section').then(file => file.LeaguesSection)),
  },

  CAMPAIGNS: {
    opensAnew: false,
    section: later(() =>
      import('#/ui/campaigns/campaigns_section').then(file => file.CampaignsSection),
    ),
  },
};

/**
 * The user's sections: the first ones are in the bar at the bottom, the others in "More". If there are no
 * offers, the shop is left out.
 */
export function splitSections({ preferences, ads }: Pick<AppState, 'preferences' | 'ads'>): {
  inBar: readonly BoardgameTab[];
  inMore: readonly BoardgameTab[];
} {
  const { orderSections, oneMoreSectionInMenu } = preferences;
  const tabs = orderSections
    .map(index => BoardgameTab[index])
    .filter(tab => tab !== undefined)
    .filter(tab => tab !== 'SHOP' || AdsState.hasShop(ads));
  const room = oneMoreSectionInMenu ? 4 : 3;
  return {
    inBar: ['DASHBOARD', ...tabs.slice(0, room), 'MORE'],
    inMore: tabs.slice(room),
  } as { inBar: BoardgameTab[]; inMore: BoardgameTab[] };
}
