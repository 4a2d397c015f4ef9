import { LogsModule } from '#/platform/logs_module';

/**
 * Each row of a ranking page has a thumbnail that links to its game. A game without an id keeps its place.
 * Without the table it raises an error: it is another page, or BGG has changed it.
 */
export function readRanking(html: string): readonly Readonly<{ id: number; rank: number }>[] {
  if (!html.includes('collectionitems')) throw new Error('This is no ranking page');
  const thumbnails = html.matchAll(/<td\b[^>]*\bcollection_thumbnail\b[^>]*>\s*<a\b([^>]*)>/g);
  return [...thumbnails].flatMap(([, attributes = ''], index) => {
    const [, id] = /\bhref=["']\/[^/"']+\/(\d+)\b/.exec(attributes) ?? [];
    if (id) return [{ id: Number(id), rank: index + 1 }];
    LogsModule.logWarnToSync(`A ranked game without id:${attributes}`);
    return [];
  });
}
