import type { App } from '#/app/app';
import { keepInfoForUpdateBGG, reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { logoutBGG } from '#/modules/bgg_account';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { getBGGUser } from '#/modules/bgg_user';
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

/** Whether BGG has heard of all that it may be told by now. */
export async function hasSentAll(app: App): Promise<boolean> {
  const username = getBGGUser(app)?.username ?? '';
  return (await app.repository.bggChangesService.getChangesToSend(username)).length === 0;
}
