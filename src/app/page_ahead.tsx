import type { Store } from '@reduxjs/toolkit';
import { Activity } from 'react';
import { Provider } from 'react-redux';
import { AppContext, useApp } from '#/app/app';
import { ErrorBoundary } from '#/app/error_boundary';
import { appOf, type PageContent } from '#/app/page';
import { routes } from '#/app/routes';

/**
 * Draws a page that nobody sees. What a page does when it opens does not happen, like reading,
 * reporting or asking BGG.
 */
export function PageAhead({ page }: { page: PageContent }) {
  const app = appOf(page, useApp());
  const Screen = routes[page.route];
  return (
    <Activity mode="hidden">
      <AppContext value={app}>
        <Provider store={app.store as Store}>
          <ErrorBoundary>
            <Screen />
          </ErrorBoundary>
        </Provider>
      </AppContext>
    </Activity>
  );
}
