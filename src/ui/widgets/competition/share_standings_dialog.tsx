import { Box, Typography } from '@mui/material';
import { useEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { LogsModule } from '#/platform/logs_module';
import type { PodiumToShare } from '#/services/image_service';
import { CheckboxLabel } from '#/ui/widgets/check_box_label';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Icon } from '#/ui/widgets/icon';
import { Loading } from '#/ui/widgets/loading';

type Props = {
  /** Goes with the picture. */
  text: string;
  podium: PodiumToShare;
};

type Picture = Readonly<{ file: File; address: string }>;

/** Shows the picture of some standings as it will be shared, with its text. */
export function ShareStandingsDialog({ text, podium }: Props) {
  const app = useApp();
  const { texts, platform } = app;
  const [withPicture, setWithPicture] = useState(true);
  // It has to be there before the tap that shares it: browsers do not wait.
  const picture = usePodium(podium);
  const isDrawing = withPicture && picture === undefined;

  const share = async () => {
    const files = withPicture && picture ? [picture.file] : [];
    const result = await platform.sharing.share({ text, files });
    if (result === 'DOWNLOADED') showSnackbar(app, texts.text('image_downloaded'));
    if (result === 'COPIED') showSnackbar(app, texts.text('text_copied'));
  };

  return (
    <ScaffoldDialog
      badge={<Icon name="share" size={56} />}
      label={texts.text('share')}
      actions={[
        {
          text: 'share',
          run: () => !isDrawing && void share(),
          stay: isDrawing,
          loading: isDrawing,
        },
        { text: 'cancel' },
      ]}
    >
      <Typography variant="headline5" component="h2" sx={{ m: 0, fontWeight: 700 }}>
        {texts.text('text_to_share')}
      </Typography>
      <Typography variant="normal" component="p" sx={{ mt: 0.5, overflowWrap: 'anywhere' }}>
        {text}
      </Typography>
      <CheckboxLabel
        label={texts.text('sharing_podium')}
        value={withPicture}
        onChanged={setWithPicture}
      />
      {withPicture && (
        <Box sx={{ display: 'grid', placeItems: 'center', minHeight: 400, mt: 1 }}>
          {picture ? (
            <img
              src={picture.address}
              alt={texts.text('sharing_podium')}
              style={{ width: 280, borderRadius: 8 }}
            />
          ) : (
            picture === undefined && <Loading text={texts.text('drawing_image')} />
          )}
        </Box>
      )}
    </ScaffoldDialog>
  );
}

/** undefined while it is being drawn; null when it cannot be, and the text goes alone. */
function usePodium(podium: PodiumToShare): Picture | null | undefined {
  const { images, texts } = useApp();
  const [picture, setPicture] = useState<Picture | null>();
  useEffect(() => {
    let address = '';
    let isWanted = true;
    images.createPodium(texts, podium).then(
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
  }, [images, texts, podium]);
  return picture;
}
