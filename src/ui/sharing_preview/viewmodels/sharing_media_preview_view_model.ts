import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import type { GameState } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import { SharingPreviewItem } from '#/models/sharing_preview_item';
import { addPhotos } from '#/modules/play_photos';
import { PlaysModule } from '#/modules/plays_module';
import { LogsModule } from '#/platform/logs_module';
import { storageErrorText } from '#/services/storage_error';
import type { AppState } from '#/store/app_state';
import {
  AddImageSharingPreviewFilesAction,
  LoadGameOnSharingPreviewFilesAction,
  LoadSharingPreviewFilesAction,
} from '#/store/sharing_preview';

/** Photos come from the last evenings. */
const RECENT = 200;

export const SharingMediaPreviewViewModel = {
  select: ({ sharingPreview: { items } }: AppState) => ({
    items,
    /** The games that some of the photos show already. */
    games: [
      ...new Map(items.flatMap(({ game }) => (game ? [[game.name, game] as const] : []))).values(),
    ],
    isReady: items.length > 0 && items.every(({ game }) => game !== null),
  }),

  operations(app: App) {
    const { store, images, texts, repository, platform } = app;
    const items = () => store.getState().sharingPreview.items;
    /** The others do not come back after a reload either. */
    const keepOnly = async (isKept: (item: SharingPreviewItem, index: number) => boolean) => {
      const gone = items().filter((item, index) => !isKept(item, index));
      store.dispatch(LoadSharingPreviewFilesAction(items().filter(isKept)));
      for (const { file } of gone) await platform.sharedMedia.forget(file);
    };
    return {
      onSetGame: (index: number, game: GameState) =>
        void store.dispatch(LoadGameOnSharingPreviewFilesAction({ index, game })),

      onAddItems: (photos: readonly File[]) =>
        void store.dispatch(AddImageSharingPreviewFilesAction(photos.map(SharingPreviewItem.of))),

      onRemoveItem: (index: number) => keepOnly((_, position) => position !== index),

      async getRecentPlays(): Promise<readonly PlayState[]> {
        const rows = await repository.playsService.getLastPlays({ limit: RECENT });
        return PlaysModule.getPlaysByIds(
          app,
          rows.map(({ id }) => id),
        );
      },

      /** Gives all photos to the play, and returns the names of those that could not be read. */
      addToPlay: oneAtATime(async ({ id }: PlayState): Promise<readonly string[]> => {
        const unreadable = await addPhotos(
          app,
          id,
          items().map(({ file }) => file),
        );
        await keepOnly(({ file }) => unreadable.includes(file));
        return unreadable.map(({ name }) => name);
      }),

      /** Every photo under a band that names its game, and the names of those that could not be read. */
      async onCreateImages(): Promise<{ pictures: File[]; unreadable: string[] }> {
        const unreadable: string[] = [];
        const pictures: File[] = [];
        // One after the other: photos are large once they are open.
        for (const [index, { file, game }] of items().entries()) {
          try {
            pictures.push(await images.imageWithGameInformation(texts, file, game, index));
          } catch (error) {
            if (storageErrorText(error) !== 'picture_unreadable') throw error;
            LogsModule.logErrorToDataBase(error);
            unreadable.push(file.name);
          }
        }
        return { pictures, unreadable };
      },
    };
  },
};

export type SharingPreviewModel = ReturnType<typeof SharingMediaPreviewViewModel.select> &
  ReturnType<typeof SharingMediaPreviewViewModel.operations>;
