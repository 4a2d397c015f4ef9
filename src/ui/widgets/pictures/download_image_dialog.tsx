import { useEffect } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { DownloadService } from '#/services/download_service';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Progress } from '#/ui/widgets/elements/progress';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  close: Close<string>;
  message: string;
  url: string;
};

/**
 * Saves a picture of BGG on the device. Its result is the name of the file, "" when there is no
 * picture, or null when the user does not want to wait.
 */
export function DownloadImageDialog({ close, message, url }: Props) {
  const { platform } = useApp();
  useEffect(() => {
    void new DownloadService(platform, 'image_downloaded_')
      .downloadUrl(url)
      .then(file => close(file?.name ?? ''));
  }, []);
  return (
    <ScaffoldDialog
      label={message}
      message={message}
      badge={<Icon name="cloud" size={56} />}
      actions={[{ text: 'cancel' }]}
    >
      <Progress label={message} thick />
    </ScaffoldDialog>
  );
}
