/*
 * Ties each value of DashboardSpaces to the component that draws it, and holds the further parts
 * of the home page that load late. The Record type makes the compiler ask for an entry for every
 * value, so a new kind of space cannot be forgotten here. Late entries import their module and
 * pick one named export from it, which has to keep its name.
 */
import type { ComponentType } from 'react';
import { loadLater } from '#/app/load_later';
import type { DashboardSpaces } from '#/models/enumerations';
import { CollectionGamesSpace } from '#/ui/dashboard/collection_games_space';
import { PlayerProfileSpace } from '#/ui/dashboard/player_profile_space';
import { PlaysSpace } from '#/ui/dashboard/plays_space';
import { StatsMonthSpace } from '#/ui/dashboard/stats_month_space';
import { StatsPlayersSpace } from '#/ui/dashboard/stats_players_space';

/**
 * Every space of the dashboard. The ones that new users see come with the first screen, all others through
 * `loadLater`.
 */
export const spaces: Readonly<Record<DashboardSpaces, ComponentType>> = {
  PLAYER_PROFILE: PlayerProfileSpace,

  PLAYS: PlaysSpace,

  COLLECTION_GAMES: CollectionGamesSpace,

  STATS_MONTH: StatsMonthSpace,

  STATS_PLAYERS: StatsPlayersSpace,

  HOTNESS: loadLater(() => import('#/ui/explore/bgg_spaces').then(file => file.HotnessSpace), {
    meanwhile: null,
  }),

  RANKING: loadLater(() => import('#/ui/explore/bgg_spaces').then(file => file.RankingSpace), {
    meanwhile: null,
  }),

  CHALLENGES: loadLater(() =>
    import('#/ui/challenges/challenges_space').then(file => file.ChallengesSpace),
  ),

  LEAGUES: loadLater(() => import('#/ui/leagues/leagues_space').then(file => file.LeaguesSpace)),

  CAMPAIGNS: loadLater(() =>
    import('#/ui/campaigns/campaigns_space').then(file => file.CampaignsSpace),
  ),

  SHELF_OF_SHAME: loadLater(() =>
    import('#/ui/dashboard/list_of_games_space').then(file => file.ShelfOfShameSpace),
  ),

  TEN_MORE_PLAYED: loadLater(() =>
    import('#/ui/dashboard/list_of_games_space').then(file => file.TenMorePlayedSpace),
  ),
};

/**
 * Draws nothing while the code is on its way. The space may turn out to be empty, as it is with a
 * count of 0, and a placeholder would then appear only to vanish again.
 */
export const ChristmasSpace = loadLater(
  () => import('#/ui/dashboard/christmas_space').then(file => file.ChristmasSpace),
  { meanwhile: null },
);

/** Shows only where there are offers. */
export const AdSpace = loadLater(() => import('#/ui/shop/ad_space').then(file => file.AdSpace), {
  meanwhile: null,
});

/**
 * There may be no notice to show at all, so nothing stands in for it during loading.
 */
export const Prompts = loadLater(
  () => import('#/ui/dashboard/prompts').then(file => file.Prompts),
  { meanwhile: null },
);
