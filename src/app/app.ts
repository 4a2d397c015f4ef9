import { createContext, type ReactElement, useContext } from 'react';
import type { AppNavigator } from '#/app/dialog';
import type { PageContent } from '#/app/page';
import type { SnackBars } from '#/app/snack_bars';
import type { Visibility } from '#/app/visibility';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { Services } from '#/modules/services';

/**
 * What can be opened: a page by its route, a dialog as the element that draws it. A step back shows
 * nothing: it lets the back gesture undo what happened within a page, like a change of section.
 */
export type Content = PageContent | ReactElement | typeof STEP_BACK;
export const STEP_BACK = 'step back';

/** Everything that screens and view models share. */
export type App = Services &
  Readonly<{
    navigator: AppNavigator;
    snackBars: SnackBars;
    /** Of the page that uses it. */
    visibility: Visibility;
  }>;

export const AppContext = createContext<App | null>(null);

export function useApp(): App {
  const app = useContext(AppContext);
  if (!app) throw new Error('This view stands outside of the application');
  return app;
}

export const useTexts = (): BoardGamesLocalizations => useApp().texts;
