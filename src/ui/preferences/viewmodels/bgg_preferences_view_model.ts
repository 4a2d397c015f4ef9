import type { App } from '#/app/app';
import { keepInfoForUpdateBGG, reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { logoutBGG } from '#/modules/bgg_account';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import type { AppState } from '#/store/app_state';
import { CollectionBGGState } from '#/store/collection_bgg';
import { DailyBGGSyncAction } from '#/store/preferences';

export const BGGPreferencesViewModel = {
  select: ({ collectionBGG, preferences, updateBGG }: AppState) => ({
    /** null while nobody is signed in. */
    username: CollectionBGGState.getBGGUserData(collectionBGG)?.username ?? null,
    dailyBGGSync: preferences.dailyBGGSync,
    comparison: updateBGG,
  }),

  operations: (app: App) => ({
    logout: () => logoutBGG(app),
    /** `anew`: BGG may have changed since, even if this device has not. */
    compare: (anew: boolean) => (anew ? reloadInfoForUpdateBGG(app) : keepInfoForUpdateBGG(app)),
    updateWeightsAndAverages: () => BGGTaskModule.performUpdateWeightAndAverageFromBGG(app),
    updateNamesAndImages: () => BGGTaskModule.performUpdateNamesAndImagesCollectionFromBGG(app),
    changeDailyBGGSync: (isOn: boolean) => app.store.dispatch(DailyBGGSyncAction(isOn)),
  }),
};
