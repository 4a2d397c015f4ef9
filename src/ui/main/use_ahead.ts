import { startTransition, useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { prepare } from '#/app/load_later';
import type { PageContent } from '#/app/page';
import { routes } from '#/app/routes';
import { whenIdle } from '#/app/when_idle';
import type { BoardgameTab } from '#/models/enumerations';
import { LogsModule } from '#/platform/logs_module';
import { sections, splitSections } from '#/ui/main/sections';
import { GamesDialog, PlayersDialog } from '#/ui/widgets/dialog/late_dialogs';

type Drawn = Readonly<{
  /** The sections that are in the page. Most stay there once they were shown, so that they open at once. */
  drawn: readonly BoardgameTab[];
  section: BoardgameTab | null;
  page: PageContent | null;
}>;

/**
 * Gets ready what the user is likely to open next, one thing after the other, while nothing else is to
 * be done: first the sections of the bar, then pages. Of a page nothing stays, but the browser then
 * knows its code, styles and fonts, without which its first opening takes twice as long.
 */
export function useAhead(tab: BoardgameTab, wasDrawn: boolean): Drawn {
  const app = useApp();
  const [drawn, setDrawn] = useState<readonly BoardgameTab[]>([tab]);
  const [section, setSection] = useState<BoardgameTab | null>(null);
  const [page, setPage] = useState<PageContent | null>(null);
  const missing = [tab, section ?? tab].find(each => !drawn.includes(each));
  if (missing) setDrawn([...drawn, missing]);
  // Once somebody has seen it, it is left like any other section.
  if (section === tab) setSection(null);
  useEffect(() => {
    if (!wasDrawn) return;
    let isOver = false;
    const getReady = async () => {
      for (const next of [...splitSections(app.store.getState()).inBar.filter(isOwn), null]) {
        await whenIdle();
        if (isOver) return;
        startTransition(() => setSection(next));
      }
      // Their code comes in one file, and only has to run once.
      for (const view of [...Object.values(routes), GamesDialog, PlayersDialog]) {
        if ('prepare' in view) await view.prepare();
      }
      for (const { section } of Object.values(sections)) await prepare(section);
      const { readChoices, readLikelyPages } = await import('#/ui/main/likely_pages');
      await readChoices(app);
      for (const next of [...(await readLikelyPages(app)), null]) {
        await whenIdle();
        if (isOver) return;
        startTransition(() => setPage(next));
      }
    };
    getReady().catch(LogsModule.logErrorToDataBase);
    return () => {
      isOver = true;
    };
  }, [app, wasDrawn]);
  const kept = drawn.filter(each => each === tab || isOwn(each));
  return { drawn: kept, section, page };
}

const isOwn = (tab: BoardgameTab) => !sections[tab].opensAnew;
