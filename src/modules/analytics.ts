/*
 * Turns what the user does into named usage events and hands them to the analytics object that the
 * caller passes in. Visits to sections become one event, "screen", with a path as its parameter.
 * Events about offers carry a shortened key in the event's name instead. Nothing is kept between
 * calls, so their order does not matter to this code.
 */
import { removeDiacritics } from '#/extensions/string';
import type {
  BGGRankingGames,
  BoardgameTab,
  ChallengeRegion,
  ChallengeType,
  ExploreUserType,
  TemplateFriendsChallenge,
  TemplateLocalChallenge,
} from '#/models/enumerations';
import type { ExploreSection } from '#/models/explore_section';
import type { Analytics } from '#/platform/analytics';

/** Every usage event there is. Each operation sends at most one and waits for nothing. */

/** Sections without a name are not counted. */
const TAB_NAMES: Readonly<Record<BoardgameTab, string | null>> = {
  DASHBOARD: 'Dashboard',
  FRIENDS: 'Explore',
  GAMES: 'Games',
  PLAYS: 'Plays',
  MORE: 'More',
  PLAYERS: 'Players',
  LOCATIONS: 'Locations',
  LENTS: 'Lents',
  CHALLENGES: 'Challenges',
  METTINGS: null,
  SHOP: 'Shop',
  HOTNESS: null,
  SEARCH: null,
  RANKING: null,
  CREDITS: null,
  COMPARE_PLAYERS: 'Compare Players',
  LEAGUES: null,
  CAMPAIGNS: null,
};

/**
 * The last part of the path for a ranking. The record type demands a name for each ranking, and
 * none can be null, so unlike some tabs every ranking is counted.
 */
const RANKING_NAMES: Readonly<Record<BGGRankingGames, string>> = {
  ALL: 'All',
  ABSTRACTS: 'Abstracts',
  CUSTOMISABLE_GAMES: 'CustomisableGames',
  CHILDREN_GAMES: 'ChildrenGames',
  FAMILY_GAMES: 'FamilyGames',
  PARTY_GAMES: 'PartyGames',
  STRATEGY_GAMES: 'StrategyGames',
  THEMATIC_GAMES: 'ThematicGames',
  WARGAMES: 'WarGames',
};

export function sendScreen(analytics: Analytics, screen: string): void {
  analytics.log('screen', { screen });
}

export function sendBoardgameTab(analytics: Analytics, tab: BoardgameTab): void {
  const name = TAB_NAMES[tab];
  // A null name ends here without an event: PLAYS sends "/Plays", while SHOP's neighbour METTINGS
  // sends nothing.
  if (name) sendScreen(analytics, `/${name}`);
}

export function sendExploreSection(analytics: Analytics, section: ExploreSection | null): void {
  // Other sections, and null for no section, send nothing.
  if (section?.type === 'BGG_USER_COLLECTION') sendScreen(analytics, '/Explore/UserCollection');
}

export function sendExploreUserType(analytics: Analytics, type: ExploreUserType): void {
  // Any type other than GAMES is counted as plays, so a new type would be too until it gets its
  // own case.
  sendScreen(analytics, `/Explore/UserCollection/${type === 'GAMES' ? 'Games' : 'Plays'}`);
}

export function sendBGGRankingGames(analytics: Analytics, ranking: BGGRankingGames): void {
  sendScreen(analytics, `/Explore/Rank/${RANKING_NAMES[ranking]}`);
}

export function sendAdsListed(analytics: Analytics): void {
  analytics.log('ad_listed');
}

export function sendAdPrinted(analytics: Analytics, shop: string, name: string): void {
  // The shop becomes part of the event's name, while the offer's name goes along unshortened as a
  // parameter.
  analytics.log(`ad_printed_${shopKey(shop)}`, { name });
}

export function sendAdClicked(analytics: Analytics, shop: string, name: string): void {
  analytics.log(`ad_clicked_${shopKey(shop)}`, { name });
}

export function sendMainAdPrinted(analytics: Analytics, uuid: string): void {
  // The shortened id is all that tells main offers apart, as no parameter is sent: "AB-12" gives
  // "mad_printed_ab_12".
  analytics.log(`mad_printed_${shopKey(uuid)}`);
}

export function sendMainAdClosed(analytics: Analytics, uuid: string): void {
  analytics.log(`mad_closed_${shopKey(uuid)}`);
}

export function sendMainAdWishlist(analytics: Analytics, uuid: string): void {
  analytics.log(`mad_wishlist_${shopKey(uuid)}`);
}

export function sendMainAdClicked(analytics: Analytics, uuid: string): void {
  analytics.log(`mad_clicked_${shopKey(uuid)}`);
}

/** The user is on the way to the support page. */
export function sendDonation(analytics: Analytics, lang: string): void {
  analytics.log('add_to_cart', { id: 'donate_paypal', category: 'donate', name: `Donate ${lang}` });
}

export function sendNewChallenge(
  analytics: Analytics,
  region: ChallengeRegion,
  type: ChallengeType,
): void {
  // Only the case changes; underscores in the values stay.
  analytics.log('new_challenge', {
    region: region.toLowerCase(),
    challengeType: type.toLowerCase(),
  });
}

export function sendNewChallengeTemplate(
  analytics: Analytics,
  local: TemplateLocalChallenge | null,
  friends: TemplateFriendsChallenge | null,
): void {
  // A template that is null is sent as an empty text, so both parameters are present in each
  // event.
  analytics.log('new_challenge_template', {
    local: local?.toLowerCase() ?? '',
    friends: friends?.toLowerCase() ?? '',
  });
}

/** The short form of a shop's name or of an offer's id that stands in the names of events. */
function shopKey(text: string): string {
  // The cut comes last, so removed spaces do not use up any of the ten characters. Texts that
  // agree in their first ten remaining characters share one key and are counted together.
  return removeDiacritics(text).replaceAll(' ', '').replaceAll('-', '_').toLowerCase().slice(0, 10);
}
