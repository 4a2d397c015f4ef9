import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { BoardgameTab } from '#/models/enumerations';

const descriptors: Readonly<
  Record<BoardgameTab, readonly [title: TextKey, subtitle: TextKey | null]>
> = {
  DASHBOARD: ['dashboard', 'dashboard'],
  FRIENDS: ['friends_collection', 'friends_collection_msg'],
  GAMES: ['games', 'view_games'],
  PLAYS: ['plays', 'view_plays'],
  MORE: ['more', null],
  PLAYERS: ['players', 'there_are_players'],
  LOCATIONS: ['locations', 'there_are_locations'],
  LENTS: ['games_lent', 'count_games_lent'],
  CHALLENGES: ['challenges', 'count_challenges'],
  METTINGS: ['mettings', 'there_are_mettings'],
  SHOP: ['shop', 'count_shop_items'],
  HOTNESS: ['hotness', 'hotness_msg'],
  SEARCH: ['search', 'search_msg'],
  RANKING: ['ranking', 'ranking_msg'],
  CREDITS: ['credits', 'credits_msg'],
  COMPARE_PLAYERS: ['stat_players', 'stat_players_msg'],
  LEAGUES: ['leagues', 'there_are_leagues'],
  CAMPAIGNS: ['campaigns', 'there_are_campaigns'],
};

export const getTitle = (texts: BoardGamesLocalizations, tab: BoardgameTab): string =>
  texts.text(descriptors[tab][0]);

/** For titles that are too long for the bar in some language. */
const shortTitles: Partial<Record<BoardgameTab, TextKey>> = {
  FRIENDS: 'friends_short',
  LENTS: 'games_lent_short',
  CHALLENGES: 'challenges_short',
  METTINGS: 'mettings_short',
  COMPARE_PLAYERS: 'stat_players_short',
};

/** For the bar, where a narrow phone has room for 11 letters. */
export const getShortTitle = (texts: BoardGamesLocalizations, tab: BoardgameTab): string =>
  texts.text(shortTitles[tab] ?? descriptors[tab][0]);

/** Sections that list items of the user tell how many there are, once they have been counted. */
export function getSubtitle(
  texts: BoardGamesLocalizations,
  tab: BoardgameTab,
  count: number | null,
): string {
  const [, subtitle] = descriptors[tab];
  if (!subtitle || count === null) return '';
  return texts.replaceText(subtitle, '%items%', count);
}
