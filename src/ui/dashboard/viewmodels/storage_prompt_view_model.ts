/*
 * Decides when the storage prompt is due: the warned preference is unset and the dashboard holds
 * at least three plays, so 2 plays do not raise it and 3 do.
 */
import type { App } from '#/app/app';
import type { AppState } from '#/store/app_state';
import { StorageWarnedPreferenceAction } from '#/store/preferences';

/** With fewer plays, there is little to lose yet. */
const FIRST_PLAYS = 3;

export const StoragePromptViewModel = {
  select: ({ dashboard, preferences }: AppState) => ({
    isDue: !preferences.storageWarned && dashboard.plays.length >= FIRST_PLAYS,
  }),
  operations: ({ platform, store }: App) => ({
    isSafe: platform.persistentStorage.isSafe,
    // Dispatches the preference that isDue reads; void drops the result of the dispatch.
    hide: () => void store.dispatch(StorageWarnedPreferenceAction(true)),
  }),
};
