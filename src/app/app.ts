import { createContext, type ReactElement, useContext } from 'react';
import type { AppNavigator } from '#/app/dialog';
import type { PageContent } from '#/app/page';
import type { SnackBars } from '#/app/snack_bars';
import type { Visibility } from '#/app/visibility';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { Services } from '#/modules/services';

/**
 * A page is opened by its route, a dialog by the element that draws it. A step back draws nothing: it lets
 * the back gesture undo a change within a page, such as another section.
 */
export type Content = PageContent | ReactElement | typeof STEP_BACK;
export const STEP_BACK = 'step back';

/** Everything that screens and view models share. */
export type App = Services &
  Readonly<{
    navigator: AppNavigator;
    snackBars: SnackBars;
    /** The visibility of the page that uses this object. */
    visibility: Visibility;
  }>;

export const AppContext = createContext<App | null>(null);
export const TodayContext = createContext('');

/** The day, "yyyy-MM-dd". On a new one, the views that use it are drawn again. */
export const useToday = (): string => useContext(TodayContext);

export function useApp(): App {
  // Any view with texts may call a day "Today".
  useToday();
  const app = useContext(AppContext);
  if (!app) throw new Error('This view stands outside of the application');
  return app;
}

export const useTexts = (): BoardGamesLocalizations => useApp().texts;
