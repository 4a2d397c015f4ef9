import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { useClose } from '#/app/entry';
import { LogsModule } from '#/platform/logs_module';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { Icon } from '#/ui/widgets/pictures/icon';
import { shareContent } from '#/ui/widgets/pictures/share_content';
import css from '#/ui/widgets/pictures/share_picture_dialog.module.css';

type Props = {
  /** Draws the picture when the dialog opens. */
  draw: () => Promise<File>;
  /** Describes the picture. With a text beside it, the user can leave the picture out. */
  label: string;
  text?: string;
  /** Further files to share. */
  getFiles?: () => Promise<readonly File[]>;
  /** Chooses what goes along. */
  children?: ReactNode;
};

type Picture = Readonly<{ file: File; address: string }>;

/** Shows a picture as it will be shared, with its text. */
export function SharePictureDialog({ draw, label, text, getFiles, children }: Props) {
  const app = useApp();
  const { texts } = app;
  const close = useClose();
  const [isWanted, setWanted] = useState(true);
  // It has to be there before the tap that shares it: browsers do not wait.
  const picture = usePicture(draw);
  const isDrawing = isWanted && picture === undefined;
  const isEmpty = !text && picture === null;

  const share = async () => {
    close();
    const files = [...((await getFiles?.()) ?? []), ...(isWanted && picture ? [picture.file] : [])];
    await shareContent(app, { ...(text && { text }), files });
  };

  return (
    <ScaffoldDialog
      badge={<Icon name="share" size={56} />}
      label={texts.text('share')}
      actions={[{ text: 'share', run: share, enabled: !isDrawing && !isEmpty }, { text: 'cancel' }]}
    >
      {text && <TextToShare text={text} />}
      {children}
      {text && <CheckboxLabel label={label} value={isWanted} onChanged={setWanted} />}
      {isWanted && (
        <div className={css.preview}>
          {picture && <img src={picture.address} alt={label} />}
          {picture === undefined && <Loading text={texts.text('drawing_image')} />}
          {isEmpty && <Typography variant="normal">{texts.text('error_message')}</Typography>}
        </div>
      )}
    </ScaffoldDialog>
  );
}

const TextToShare = ({ text }: { text: string }) => (
  <>
    <Typography variant="headline5" component="h2" className={css.heading}>
      {useTexts().text('text_to_share')}
    </Typography>
    <Typography variant="normal" component="p" className={css.text}>
      {text}
    </Typography>
  </>
);

/** undefined while it is being drawn; null when it cannot be, and the text goes alone. */
function usePicture(draw: () => Promise<File>): Picture | null | undefined {
  const [picture, setPicture] = useState<Picture | null>();
  const start = useEffectEvent(draw);
  useEffect(() => {
    let address = '';
    let isWanted = true;
    start().then(
      file => {
        if (!isWanted) return;
        address = URL.createObjectURL(file);
        setPicture({ file, address });
      },
      error => {
        LogsModule.logErrorToDataBase(error);
        setPicture(null);
      },
    );
    return () => {
      isWanted = false;
      URL.revokeObjectURL(address);
    };
  }, []);
  return picture;
}
