import { configureStore, type Store } from '@reduxjs/toolkit';
import { type AppState, appReducer } from '#/store/app_state';
import type { Persistor } from '#/store/persistor';

export const createStore = (state: AppState, persistor: Persistor): Store<AppState> =>
  configureStore({
    reducer: appReducer,
    preloadedState: state,
    middleware: defaults => defaults().concat(persistor.middleware),
    // They would show the BGG password to whoever opens them.
    devTools: import.meta.env.DEV,
  });
