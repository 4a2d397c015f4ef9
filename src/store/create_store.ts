/*
 * Builds the Redux store from a given starting state, with the persistor's middleware around the
 * dispatch of actions.
 */
import { applyMiddleware, legacy_createStore, type Store } from 'redux';
import { type AppState, appReducer } from '#/store/app_state';
import type { Persistor } from '#/store/persistor';

export const createStore = (state: AppState, { middleware }: Pick<Persistor, 'middleware'>) =>
  legacy_createStore(appReducer, state, applyMiddleware(middleware)) as Store<AppState>;
