import { LogsModule } from '#/platform/logs_module';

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
