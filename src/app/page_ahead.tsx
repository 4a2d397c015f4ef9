import { useState } from 'react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';
import { AppContext, useApp } from '#/app/app';
import { EntryIdContext, notOnStack } from '#/app/entry';
import { ErrorBoundary } from '#/app/error_boundary';
import css from '#/app/layers.module.css';
import { appOf, type PageContent } from '#/app/page';
import { routes } from '#/app/routes';
import { SnackBars } from '#/app/snack_bars';
import { standIn } from '#/async/service_later';
import type { Services } from '#/modules/services';

/** The page is not on the screen yet, so it must not send requests to BGG. */
const noBgg = standIn<Services['bgg']>(() => new Promise(() => {}));

/** Messages of a page that is still hidden would appear above the visible one. */
const silent = () => ({ bgg: noBgg, snackBars: new SnackBars(), tell: () => {} });

/**
 * Draws a page out of sight, with its content from the log. After that, the browser has its code, styles and
 * fonts ready.
 */
export function PageAhead({ page }: { page: PageContent }) {
  const below = useApp();
  const [app] = useState(() => appOf(page, { ...below, ...silent() }));
  const Screen = routes[page.route];
  return (
    <AppContext value={app}>
      <Provider store={app.store as Store}>
        <div inert className={css.pageAhead}>
          <EntryIdContext value={notOnStack}>
            <ErrorBoundary>
              <Screen />
            </ErrorBoundary>
          </EntryIdContext>
        </div>
      </Provider>
    </AppContext>
  );
}
