import type { TextKey } from '#/localizations/boardgame_localizations';
import type { BGGRankingGames } from '#/models/enumerations';

/** The title of each ranking, and the part of the BGG site that lists it. */
const rankings: Readonly<Record<BGGRankingGames, readonly [title: TextKey, section: string]>> = {
  ALL: ['general', ''],
  ABSTRACTS: ['abstracts', '/abstracts'],
  CUSTOMISABLE_GAMES: ['customisable_games', '/cgs'],
  CHILDREN_GAMES: ['children_games', '/childrensgames'],
  FAMILY_GAMES: ['family_games', '/familygames'],
  PARTY_GAMES: ['party_games', '/partygames'],
  STRATEGY_GAMES: ['strategy_games', '/strategygames'],
  THEMATIC_GAMES: ['thematic_games', '/thematic'],
  WARGAMES: ['wargames', '/wargames'],
};

/** The title of the ranking that BGG calls "familygames"; null for one that is not known here. */
export const getTitleByName = (name: string): TextKey | null =>
  Object.values(rankings).find(([, section]) => section === `/${name}`)?.[0] ?? null;

export const getKeyLang = (ranking: BGGRankingGames): TextKey => rankings[ranking][0];

/** The path of the list on the BGG site. */
export const getURL = (ranking: BGGRankingGames): string =>
  `${rankings[ranking][1]}/browse/boardgame`;
