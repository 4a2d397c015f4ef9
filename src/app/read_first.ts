import { startTransition, useLayoutEffect, useState } from 'react';
import { type App, useApp } from '#/app/app';
import { readIfChanged } from '#/app/keep_current';
import { nextPicture } from '#/app/next_picture';
import { appOf, isPage, type View } from '#/app/page';
import { routes } from '#/app/routes';
import type { Reading } from '#/lists/reading';

/** In milliseconds. If reading takes longer, the page opens first and fills later. */
const patience = 250;

/**
 * The pages and dialogs to be drawn. A new one is added when its content has been read; until then, the
 * tapped button shows that it was tapped. Drawing a page once with its content takes half as long as drawing
 * it empty first.
 */
export function useReadFirst(opened: readonly View[]): readonly View[] {
  const root = useApp();
  const [drawn, setDrawn] = useState(opened);
  useLayoutEffect(() => {
    if (drawn === opened) return;
    let isOver = false;
    const draw = () => {
      if (!isOver) startTransition(() => setDrawn(opened));
    };
    const top = opened.at(-1);
    const readings = top && !drawn.includes(top) ? readingsOf(top) : [];
    if (readings.length === 0) return draw();
    const app = opened.reduce((below, { content }) => appOf(content, below), root);
    const timer = setTimeout(draw, patience);
    // If a reading fails, the page itself reads again.
    const read = readings.map(each => readIfChanged(app, each));
    void Promise.allSettled([nextPicture(), ...read]).then(draw);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [root, drawn, opened]);
  // An entry that was closed meanwhile must not come back, even if a new one has taken its place.
  return drawn.every(entry => opened.includes(entry)) ? drawn : opened;
}

function readingsOf({ content }: View): readonly Reading<unknown, App>[] {
  const screen = isPage(content) ? routes[content.route] : null;
  return screen && 'reads' in screen ? screen.reads() : [];
}
