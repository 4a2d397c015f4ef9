/*
 * Feeds a preferences screen with its current settings and takes its changes back. Values leave
 * the store through select, and each change enters it as one dispatched action, so the screen sees
 * a change by way of the next state. The two image operations at the end go past the store: one
 * reads the files, the other hands the work to a task module.
 */
import type { App } from '#/app/app';
import type { RangeImageType } from '#/models/enumerations';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import type { AppState } from '#/store/app_state';
import {
  AddLastLocationInPlayAction,
  AddMePlayerInPlayAction,
  AddTagInCommentInPlayAction,
  NoAIAppsPreferenceAction,
  OneMoreSectionInMenuAction,
  QualityImagePreferenceAction,
  ResizeImagePreferenceAction,
} from '#/store/preferences';
import { hasAssistants } from '#/ui/assistants/open_assistants';

export const CustomizationViewModel = {
  // The rest of the state is kept together because hasAssistants works on a whole state. It gets a
  // copy in which noShowAIApps is false, so useAI comes out the same whether the switch is on or
  // off, and the stored preference is not touched.
  select: ({ preferences, ...state }: AppState) => ({
    oneMoreSectionInMenu: preferences.oneMoreSectionInMenu,
    resizeImage: preferences.resizeImage,
    qualityImage: preferences.qualityImage,
    addMePlayerInPlay: preferences.addMePlayerInPlay,
    addTagInCommentInPlay: preferences.addTagInCommentInPlay,
    addLastLocationInPlay: preferences.addLastLocationInPlay,
    noShowAIApps: preferences.noShowAIApps,
    /** There is something that could be hidden. */
    useAI: hasAssistants({ ...state, preferences: { ...preferences, noShowAIApps: false } }),
  }),

  operations(app: App) {
    const { store, files } = app;
    return {
      changeOneMoreSectionInMenu: (isOn: boolean) =>
        store.dispatch(OneMoreSectionInMenuAction(isOn)),
      changeResizeImage: (size: RangeImageType) =>
        store.dispatch(ResizeImagePreferenceAction(size)),
      changeQualityImage: (quality: RangeImageType) =>
        store.dispatch(QualityImagePreferenceAction(quality)),
      changeAddMePlayerInPlay: (isOn: boolean) => store.dispatch(AddMePlayerInPlayAction(isOn)),
      changeAddTagInCommentInPlay: (isOn: boolean) =>
        store.dispatch(AddTagInCommentInPlayAction(isOn)),
      changeAddLastLocationInPlay: (isOn: boolean) =>
        store.dispatch(AddLastLocationInPlayAction(isOn)),
      changeNoShowAIApps: (isOn: boolean) => store.dispatch(NoAIAppsPreferenceAction(isOn)),
      countImages: async () => (await files.getImages()).length,
      resizeAllImages: () => BGGTaskModule.resizeAllImages(app),
    };
  },
};
