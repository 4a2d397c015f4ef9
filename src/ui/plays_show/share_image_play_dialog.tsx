/*
 * Collects what goes along when a play is shared and leaves the sharing itself to the picture
 * dialog. The choices for link, cover and photos live in the state of this component. The link
 * changes the text at once, while photos and cover are turned into files when the dialog calls for
 * them. The podium picture is likewise drawn through a callback, from the play alone, so none of
 * the choices affects it.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import { GameState } from '#/models/game_state';
import type { ImageState } from '#/models/image_state';
import { PlayState } from '#/models/play_state';
import { DownloadService } from '#/services/download_service';
import css from '#/ui/plays_show/share_image_play_dialog.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { Icon } from '#/ui/widgets/pictures/icon';
import { LudorinImage } from '#/ui/widgets/pictures/pictures';
import { SharePictureDialog } from '#/ui/widgets/pictures/share_picture_dialog';

type Props = { play: PlayState; photos: readonly ImageState[] };

/** Shares how a play ended: in words, as a podium, and with the photos that were taken. */
export function ShareImagePlayDialog({ play, photos }: Props) {
  const { files, images, platform, store, texts } = useApp();
  const { game } = play;
  // Decides both whether the link is offered and whether it starts ticked. For a game without an
  // id, `withLink` is false and stays so, as there is no checkbox to change it.
  const hasLink = GameState.hasBggId(game);
  // The `||` also passes over an empty address, so the thumbnail steps in whenever there is no
  // large image. If both are empty, the cover is not offered.
  const coverAddress = game.urlImage || game.urlThumb;
  const [withLink, setWithLink] = useState(hasLink);
  const [withCover, setWithCover] = useState(false);
  // Takes the photos of the first render. The entries must remain the same objects afterwards,
  // because membership is tested by identity.
  const [chosen, setChosen] = useState(photos);

  // The cover may be a web address, which is downloaded first, or a path within the app's own
  // directory, which is read directly.
  const getCover = (address: string) =>
    address.startsWith('http')
      ? new DownloadService(platform, 'image_downloaded_').downloadUrl(address)
      : files.getFileOnAppDir(address);
  // Reads the choices of the latest render. `Promise.all` loads everything side by side yet keeps
  // the order, photos first and the cover last. One rejected load rejects the whole list.
  const getFiles = async () => {
    const found = await Promise.all([
      ...chosen.map(({ image }) => files.getFileOnAppDir(image)),
      ...(withCover && coverAddress ? [getCover(coverAddress)] : []),
    ]);
    // A null among the loaded files is dropped, and the others are still shared.
    return found.filter(file => file !== null);
  };

  return (
    <SharePictureDialog
      text={PlayState.getShareText(texts, play, store.getState().me, withLink)}
      label={texts.text('sharing_podium')}
      draw={() => images.createPlayCard(texts, play)}
      getFiles={getFiles}
    >
      <div className={css.choices}>
        {photos.length > 0 && <Photos photos={photos} chosen={chosen} onChanged={setChosen} />}
        {hasLink && (
          <CheckboxLabel
            label={texts.text('add_link_to_bgg')}
            value={withLink}
            onChanged={setWithLink}
          />
        )}
        {coverAddress && (
          <CheckboxLabel
            label={texts.text('add_cover_image')}
            value={withCover}
            onChanged={setWithCover}
          />
        )}
      </div>
    </SharePictureDialog>
  );
}

type PhotosProps = {
  photos: readonly ImageState[];
  chosen: readonly ImageState[];
  /**
   * Gets the complete new selection, not just the photo that was tapped.
   */
  onChanged: (chosen: readonly ImageState[]) => void;
};

/** All of them go along until the user takes one out. */
function Photos({ photos, chosen, onChanged }: PhotosProps) {
  const { texts } = useApp();
  return (
    <>
      <Typography variant="headline5" component="h2" className={css.title}>
        {texts.text('select_images_to_share')}
      </Typography>
      <div className={css.photos}>
        {photos.map((photo, index) => {
          // The tap below flips one photo by comparing two truths. With photos a, b, c and a, c
          // chosen, a tap on b keeps a and c and adds b, while a tap on a leaves just c. Filtering
          // `photos` instead of `chosen` keeps the original order, whatever the order of the taps.
          const isChosen = chosen.includes(photo);
          return (
            <ButtonBase
              key={photo.id}
              role="checkbox"
              aria-checked={isChosen}
              aria-label={`${texts.text('photo')} ${index + 1}`}
              onClick={() =>
                onChanged(photos.filter(each => chosen.includes(each) !== (each === photo)))
              }
              className={css.photo}
            >
              <LudorinImage image={photo} size={64} />
              {isChosen && (
                <div className={css.tick}>
                  <Icon name="check" size={20} />
                </div>
              )}
            </ButtonBase>
          );
        })}
      </div>
    </>
  );
}
