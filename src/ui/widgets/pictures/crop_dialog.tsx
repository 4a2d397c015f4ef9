/*
 * Shows a picture with a movable selection and closes with the chosen part in percent of the
 * picture. The selection starts when the image has loaded: everything if `isFree`, else the
 * largest centred square. Cancelling, or an image that cannot be shown, closes the dialog without
 * a result.
 */
import { useState } from 'react';
import { centerCrop, makeAspectCrop, type PercentCrop, ReactCrop } from 'react-image-crop';
import type { Close } from '#/app/dialog';
import { Modal } from '#/ui/widgets/dialog/modal';
import css from '#/ui/widgets/pictures/crop_dialog.module.css';
import 'react-image-crop/dist/ReactCrop.css';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import type { CropArea } from '#/services/images/photo';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { useFileAddress } from '#/ui/widgets/pictures/use_file_address';

type Props = {
  close: Close<CropArea>;
  picture: Blob;
  /** The part may have any proportions; else it is a square, of which the circle within shows. */
  isFree?: boolean;
};

/** Lets the user choose a part of a picture. Its result is that `CropArea`, or null. */
export function CropDialog({ close, picture, isFree = false }: Props) {
  const app = useApp();
  const { texts } = app;
  const address = useFileAddress(picture);
  // Undefined until the image has loaded, which keeps the OK button disabled until there is an
  // area to return. Percentages hold whatever size the picture is shown at.
  const [crop, setCrop] = useState<PercentCrop>();
  return (
    <Modal place="everywhere" label={texts.text('load_photo')}>
      <div className={css.photo}>
        <ReactCrop
          {...(!isFree && { aspect: 1 })}
          circularCrop={!isFree}
          keepSelection
          minWidth={48}
          {...(crop && { crop })}
          onChange={(_, chosen) => setCrop(chosen)}
        >
          {address && (
            <img
              src={address}
              alt=""
              onLoad={({ currentTarget: { width, height } }) =>
                setCrop(isFree ? whole : largestSquare(width, height))
              }
              onError={() => {
                // There is nothing to crop, so the user is told why before the dialog goes.
                showSnackbar(app, texts.text('picture_unreadable'), { error: true });
                close();
              }}
            />
          )}
        </ReactCrop>
      </div>
      <div className={css.buttons}>
        <ActionButtonDialog
          selected
          text={texts.text('ok')}
          enabled={crop !== undefined}
          onPressed={() => close(crop)}
        />
        <ActionButtonDialog text={texts.text('cancel')} onPressed={() => close()} />
      </div>
    </Modal>
  );
}

const whole: PercentCrop = { unit: '%', x: 0, y: 0, width: 100, height: 100 };

/** In the middle of the picture, where faces are. */
const largestSquare = (width: number, height: number): PercentCrop => {
  // The shorter side limits the square, so it gets 100 percent and `makeAspectCrop` works out the
  // other. At 400 by 300, `height: 100` leads to a width of 75 percent, and centring puts x at
  // 12.5 and y at 0.
  const side = width < height ? { width: 100 } : { height: 100 };
  return centerCrop(makeAspectCrop({ unit: '%', ...side }, 1, width, height), width, height);
};
