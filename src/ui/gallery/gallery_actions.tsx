/*
 * Draws the buttons for the visible picture: saving for pictures of the web, sharing for every
 * picture, deleting for those with an imageState. The model reports failure as false or null, and
 * the handlers here turn that into a snackbar. Each handler runs through Action, which shows its
 * button as busy meanwhile.
 */
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { GalleryItem } from '#/models/gallery_item';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/gallery/gallery_actions.module.css';
import type { GalleryContainerViewModel } from '#/ui/gallery/viewmodels/gallery_container_view_model';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { useBusy } from '#/ui/widgets/elements/use_busy';
import { Icon } from '#/ui/widgets/pictures/icon';
import { shareContent } from '#/ui/widgets/pictures/share_content';

type Props = {
  item: GalleryItem;
  model: ReturnType<typeof GalleryContainerViewModel.operations>;
  /**
   * Runs after a finished deletion, not when the user declines.
   */
  onDeleted: () => void;
};

/** Actions for the visible picture. */
export function GalleryActions({ item, model, onDeleted }: Props) {
  const app = useApp();
  const { texts } = app;
  const { imageState } = item;

  const download = async () => {
    const isSaved = await model.download(item);
    if (isSaved) showSnackbar(app, texts.text('image_downloaded'));
    else showSnackbar(app, texts.text('error_image_downloaded'), { error: true });
  };
  const share = async () => {
    // null means that there is no file to share, so the share sheet is skipped and the error
    // shown.
    const file = await model.getFile(item);
    if (file) await shareContent(app, { files: [file] });
    else showSnackbar(app, texts.text('error_image_downloaded'), { error: true });
  };
  // The photo is a parameter because imageState may be null here; the button that calls this
  // exists only after that check.
  const remove = async (photo: NonNullable<typeof imageState>) => {
    if (!(await askToDelete(app, 'delete_photo'))) return;
    // Awaited before onDeleted, so a deletion that throws does not leave the page.
    await model.deletePhoto(photo);
    onDeleted();
  };

  return (
    <div className={css.actions}>
      {GalleryItem.isInternetImage(item) && (
        <Action icon="download" label="save_image" run={download} />
      )}
      <Action icon="share" label="share" run={share} />
      {imageState && <Action icon="delete" label="delete" run={() => remove(imageState)} />}
    </div>
  );
}

type ActionProps = { icon: IconName; label: TextKey; run: () => Promise<void> };

/**
 * Every button has its own useBusy, so a running share does not mark the others as busy.
 */
function Action({ icon, label, run }: ActionProps) {
  const { texts } = useApp();
  const [isRunning, start] = useBusy(run);
  return (
    <IconButton color="inherit" aria-label={texts.text(label)} busy={isRunning} onClick={start}>
      <Icon name={icon} />
    </IconButton>
  );
}
