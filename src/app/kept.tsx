import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';
import { type App, AppContext, useApp } from '#/app/app';
import css from '#/app/layers.module.css';
import { useFocusAgain } from '#/app/use_focus_again';
import { Visibility } from '#/app/visibility';

type Props = {
  /** Another part of the page is visible instead. */
  covered: boolean;
  /** Draws and reads the part in advance. */
  ahead?: boolean;
  children: ReactNode;
};

/**
 * One of several parts of a page that take turns. A covered part keeps its state and its scroll position, and
 * is neither drawn nor read again until it is visible.
 */
export function Kept({ covered, ahead = false, children }: Props) {
  const page = useApp();
  const [app] = useState<App>(() => ({
    ...page,
    visibility: new Visibility(page.visibility),
  }));
  const [store] = useState(() => app.visibility.watch(app.store) as Store);
  const part = useRef<HTMLDivElement>(null);
  useFocusAgain(part, covered);
  useLayoutEffect(() => {
    app.visibility.isCovered = covered && !ahead;
  }, [app, covered, ahead]);
  return (
    <AppContext value={app}>
      <Provider store={store}>
        <div
          ref={part}
          inert={covered}
          className={covered ? (ahead ? css.ahead : css.covered) : css.part}
        >
          {children}
        </div>
      </Provider>
    </AppContext>
  );
}
