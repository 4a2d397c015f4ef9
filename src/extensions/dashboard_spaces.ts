/*
 * Describes the sections of the dashboard: one table holds the text keys and the icon of each, and
 * the functions below read one column of it. Titles and subtitles go through the given texts and
 * so follow the user's language, while an icon needs no texts.
 */
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { DashboardSpaces } from '#/models/enumerations';
import { type IconName, ResIcons } from '#/res/res_icons';

/**
 * The functions read these by index, so a change of the order has to be made in them, too.
 */
type Descriptor = readonly [title: TextKey, subtitle: TextKey, icon: IconName];

/**
 * A section added to `DashboardSpaces` does not compile until it has a row here.
 */
const descriptors: Readonly<Record<DashboardSpaces, Descriptor>> = {
  PLAYER_PROFILE: ['player_profile', 'player_profile_msg', 'account_circle'],
  PLAYS: ['last_plays', 'last_plays_msg', ResIcons.plays],
  COLLECTION_GAMES: ['game_collection', 'game_collection_msg', ResIcons.games],
  STATS_MONTH: ['stats_month', 'stats_month_msg', 'calendar_today'],
  STATS_PLAYERS: ['players_stats', 'players_stats_msg', 'people'],
  HOTNESS: ['hotness', 'hotness_msg', ResIcons.hostness],
  RANKING: ['ranking', 'ranking_msg', ResIcons.ranking],
  CHALLENGES: ['challenges', 'challenges_msg', ResIcons.challenge],
  LEAGUES: ['leagues', 'leagues_msg', ResIcons.league],
  CAMPAIGNS: ['campaigns', 'campaigns_msg', ResIcons.campaign],
  SHELF_OF_SHAME: ['shelf_of_shame', 'shelf_of_shame_dashboard_msg', 'no_accounts'],
  TEN_MORE_PLAYED: ['ten_more_played', 'ten_more_played_msg', 'moving_rounded'],
};

export const getTitle = (texts: BoardGamesLocalizations, space: DashboardSpaces): string =>
  texts.text(descriptors[space][0]);

export const getSubtitle = (texts: BoardGamesLocalizations, space: DashboardSpaces): string =>
  texts.text(descriptors[space][1]);

export const getIcon = (space: DashboardSpaces): IconName => descriptors[space][2];
