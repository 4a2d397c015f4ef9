import type { BGGRankingGames } from '#/models/enumerations';
import { LogsModule } from '#/platform/logs_module';

/** Where the BGG site ranks the games of a category. */
export const rankingPath: Readonly<Record<BGGRankingGames, readonly string[]>> = {
  ALL: ['browse', 'boardgame'],
  ABSTRACTS: ['abstracts', 'browse', 'boardgame'],
  CUSTOMISABLE_GAMES: ['cgs', 'browse', 'boardgame'],
  CHILDREN_GAMES: ['childrensgames', 'browse', 'boardgame'],
  FAMILY_GAMES: ['familygames', 'browse', 'boardgame'],
  PARTY_GAMES: ['partygames', 'browse', 'boardgame'],
  STRATEGY_GAMES: ['strategygames', 'browse', 'boardgame'],
  THEMATIC_GAMES: ['thematic', 'browse', 'boardgame'],
  WARGAMES: ['wargames', 'browse', 'boardgame'],
};

/** The games of a ranking page in their order: each row has a thumbnail that links to its game. */
export function readRankingIds(html: string): readonly number[] {
  const thumbnails = html.matchAll(/<td\b[^>]*\bcollection_thumbnail\b[^>]*>\s*<a\b([^>]*)>/g);
  return [...thumbnails].flatMap(([, attributes = '']) => {
    const [, id] = /\bhref=["']\/[^/"']+\/(\d+)\b/.exec(attributes) ?? [];
    if (id) return [Number(id)];
    LogsModule.logErrorToDataBase(new Error(`A ranked game without id:${attributes}`));
    return [];
  });
}
