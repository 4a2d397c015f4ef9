import type { ComponentType } from 'react';
import type { App } from '#/app/app';
import type { Later } from '#/app/load_later';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { BoardgameTab } from '#/models/enumerations';
import type { IconName } from '#/res/res_icons';
import { AdsState } from '#/store/ads';
import type { AppState } from '#/store/app_state';
import { DashboardSection } from '#/ui/dashboard/dashboard_section';

/** What a section of the main screen brings along. */
export type Section = Readonly<{
  /** Its content. It fills the screen between the bars and scrolls by itself. */
  View: ComponentType;
  /** The controls at the end of the top bar. */
  Actions?: ComponentType;
  /** What the round button starts. */
  add?: Readonly<{ label: TextKey; icon?: IconName; run: (app: App) => void }>;
}>;

type Entry = Readonly<{ title: TextKey; section: Later<Section> }>;

const later = (load: () => Promise<Section>): Later<Section> => ({ loaded: null, load });

/** Every section of the main screen. */
export const sections: Readonly<Record<BoardgameTab, Entry>> = {
  DASHBOARD: {
    title: 'name',
    section: { loaded: DashboardSection, load: async () => DashboardSection },
  },

  FRIENDS: {
    title: 'friends_collection',
    section: later(() => import('#/ui/explore/explore_section').then(file => file.ExploreSection)),
  },

  GAMES: {
    title: 'games',
    section: later(() => import('#/ui/games/games_section').then(file => file.GamesSection)),
  },

  PLAYS: {
    title: 'plays',
    section: later(() => import('#/ui/plays/plays_section').then(file => file.PlaysSection)),
  },

  MORE: {
    title: 'more',
    section: later(() => import('#/ui/main/more_section').then(file => file.MoreSection)),
  },

  PLAYERS: {
    title: 'players',
    section: later(() => import('#/ui/players/players_section').then(file => file.PlayersSection)),
  },

  LOCATIONS: {
    title: 'locations',
    section: later(() =>
      import('#/ui/locations/locations_section').then(file => file.LocationsSection),
    ),
  },

  LENTS: {
    title: 'games_lent',
    section: later(() => import('#/ui/lents/lents_section').then(file => file.LentsSection)),
  },

  CHALLENGES: {
    title: 'challenges',
    section: later(() =>
      import('#/ui/challenges/challenges_section').then(file => file.ChallengesSection),
    ),
  },

  METTINGS: {
    title: 'mettings',
    section: later(() =>
      import('#/ui/mettings/mettings_section').then(file => file.MettingsSection),
    ),
  },

  SHOP: {
    title: 'shop',
    section: later(() => import('#/ui/shop/shop_section').then(file => file.ShopSection)),
  },

  HOTNESS: {
    title: 'hotness',
    section: later(() => import('#/ui/explore/hotness_section').then(file => file.HotnessSection)),
  },

  SEARCH: {
    title: 'search',
    section: later(() => import('#/ui/explore/search_section').then(file => file.SearchSection)),
  },

  RANKING: {
    title: 'ranking',
    section: later(() => import('#/ui/explore/ranking_section').then(file => file.RankingSection)),
  },

  CREDITS: {
    title: 'credits',
    section: later(() => import('#/ui/credits/credits_section').then(file => file.CreditsSection)),
  },

  COMPARE_PLAYERS: {
    title: 'stat_players',
    section: later(() =>
      import('#/ui/compare_players/compare_players_section').then(
        file => file.ComparePlayersSection,
      ),
    ),
  },

  LEAGUES: {
    title: 'leagues',
    section: later(() => import('#/ui/leagues/leagues_section').then(file => file.LeaguesSection)),
  },

  CAMPAIGNS: {
    title: 'campaigns',
    section: later(() =>
      import('#/ui/campaigns/campaigns_section').then(file => file.CampaignsSection),
    ),
  },
};

/**
 * The user's sections: the first ones stand in the bar below, the others in the More section. Where
 * nobody offers anything there is no shop.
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
