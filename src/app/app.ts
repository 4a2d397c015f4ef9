import type { Store } from '@reduxjs/toolkit';
import { createContext, type ReactElement, useContext } from 'react';
import type { OpenRoute } from '#/app/routes';
import type { SnackBars } from '#/app/snack_bars';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { Navigator } from '#/navigation/navigator';
import type { Platform } from '#/platform/platform';
import type { AppState } from '#/store/app_state';

/** What can be opened: a page by its route, a dialog as the element that draws it. */
export type Content = OpenRoute | ReactElement;

/** Everything that screens and view models share. */
export type App = Readonly<{
  store: Store<AppState>;
  platform: Platform;
  navigator: Navigator<Content>;
  snackBars: SnackBars;
  texts: BoardGamesLocalizations;
}>;

export const AppContext = createContext<App | null>(null);

export function useApp(): App {
  const app = useContext(AppContext);
  if (!app) throw new Error('This view stands outside of the application');
  return app;
}

export const useTexts = (): BoardGamesLocalizations => useApp().texts;
