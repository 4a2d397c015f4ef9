/*
 * Lists the chosen photos and sends them on: into a play, to another application, or to the
 * gallery as a preview. The photos and their games live in the store behind the model; the screen
 * itself only knows whether a task is running. Each of the three tasks goes through `work`, which
 * blocks the list meanwhile and reports errors. Photos that cannot be read are named to the user,
 * and the rest go on.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import { showErrorSnackbar, showSnackbar } from '#/app/feedback';
import { stillHere } from '#/app/still_here';
import { useViewModel } from '#/app/use_view_model';
import { LogsModule } from '#/platform/logs_module';
import { SharingMediaPage } from '#/ui/sharing_preview/sharing_media_page';
import css from '#/ui/sharing_preview/sharing_media_preview_screen.module.css';
import { SharingMediaPreviewViewModel } from '#/ui/sharing_preview/viewmodels/sharing_media_preview_view_model';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Button, IconButton } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';
import { Screen } from '#/ui/widgets/frames/screen';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PickImageDialog } from '#/ui/widgets/pictures/picture_source_dialogs';
import { shareContent } from '#/ui/widgets/pictures/share_content';
import { PlaysDialog } from '#/ui/widgets/plays/plays_dialog';
import { CreateBar } from '#/ui/widgets/wizard/create_bar';

/** Photos of the phone's gallery: they go to a play, or out again with the game that they show. */
export function SharingMediaPreviewScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(SharingMediaPreviewViewModel);
  const { items, isReady } = model;
  // While this is true the list is inert, so no photo can be removed or given another game under a
  // running task.
  const [isWorking, setWorking] = useState(false);
  // With an empty list there is nothing to lose, and no question is asked.
  useAskBeforeLeaving(items.length > 0);

  /** `run` gets a function that tells whether the user is still waiting. */
  const work = async (run: (isWanted: () => boolean) => Promise<void>) => {
    setWorking(true);
    try {
      await run(stillHere(app));
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      showErrorSnackbar(app, error);
    } finally {
      setWorking(false);
    }
  };
  const add = async () => {
    const photos = await navigator.push(PickImageDialog);
    if (photos) model.onAddItems(photos);
  };
  const tellUnreadable = (unreadable: readonly string[]) => {
    if (unreadable.length === 0) return;
    // Several names share one message: a.jpg and b.jpg become "a.jpg, b.jpg".
    const names = unreadable.join(', ');
    showSnackbar(app, texts.replaceText('photos_unreadable', '%%PHOTOS%%', names), { error: true });
  };
  /** If one photo cannot be read, the others still show. */
  const createImages = async () => {
    const { pictures, unreadable } = await model.onCreateImages();
    tellUnreadable(unreadable);
    return pictures;
  };
  // The play is chosen before `work` starts, so an open dialog does not count as saving, and
  // closing it changes nothing.
  const addToPlay = async () => {
    const plays = await model.getRecentPlays();
    const play = await navigator.push(PlaysDialog, {
      plays,
      caption: texts.text('choose_play_for_photos'),
    });
    if (!play) return;
    await work(async isWanted => {
      const unreadable = await model.addToPlay(play);
      // No list at all means that another call was still running; an empty list means that every
      // photo was read.
      if (!unreadable) return;
      tellUnreadable(unreadable);
      // `items` is still the list of the drawing in which the task began, although the model has
      // removed the added photos since. With 1 of 3 unreadable the play opens; with 3 of 3 nothing
      // was added, and the user stays here with the photos.
      if (unreadable.length < items.length && isWanted()) navigator.replace('/play', play);
    });
  };
  const share = () =>
    work(async () => {
      const files = await createImages();
      // With no readable photo there is nothing to share, and the message about the unreadable
      // ones is all that appears.
      if (files.length > 0) await shareContent(app, { files });
    });
  const preview = () =>
    work(async isWanted => {
      const pictures = await createImages();
      // Making the pictures takes time, and a gallery must not open over a page to which the user
      // has gone meanwhile.
      if (pictures.length === 0 || !isWanted()) return;
      const galleryItems = pictures.map(({ name }, index) => ({
        tag: String(index),
        image: name,
        imageState: null,
        content: null,
      }));
      // Not awaited, so the task ends and the list is usable again without waiting for the
      // gallery.
      void navigator.push('/gallery', { galleryItems, initialIndex: 0 });
    });

  // Adding to a play needs no games, so its bar is enabled as soon as there is a photo. Preview
  // and share draw the game's name into the picture and therefore wait for `isReady`, when no
  // photo is without a game.
  return (
    <Screen
      title={texts.text('photos')}
      actions={
        <IconButton color="inherit" aria-label={texts.text('add_photo')} onClick={add}>
          <Icon name="add" />
        </IconButton>
      }
      footer={
        items.length > 0 && (
          <CreateBar
            text={texts.text('add_to_play')}
            enabled
            isSaving={isWorking}
            onPressed={() => !isWorking && void addToPlay()}
          />
        )
      }
    >
      {items.length === 0 ? (
        <Message message={texts.text('sharing_images_empty_msg')} picture="photo_library">
          <Button variant="contained" onClick={add}>
            {texts.text('add_photo')}
          </Button>
        </Message>
      ) : (
        <div inert={isWorking} className={css.photos}>
          {items.map((item, index) => (
            <SharingMediaPage key={item.id} item={item} index={index} model={model} />
          ))}
          <div className={css.actions}>
            <Button
              variant="outlined"
              startIcon={<Icon name="image" />}
              disabled={!isReady}
              onClick={preview}
            >
              {texts.text('preview')}
            </Button>
            <Button
              variant="outlined"
              startIcon={<Icon name="share" />}
              disabled={!isReady}
              onClick={share}
            >
              {texts.text('share')}
            </Button>
          </div>
        </div>
      )}
    </Screen>
  );
}
