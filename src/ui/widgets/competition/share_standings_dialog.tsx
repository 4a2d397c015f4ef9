import { useApp } from '#/app/app';
import type { PodiumToShare } from '#/services/images/image_service';
import { SharePictureDialog } from '#/ui/widgets/pictures/share_picture_dialog';

type Props = {
  /** Goes with the picture. */
  text: string;
  podium: PodiumToShare;
};

/** Shares how a league, a campaign or a game night stands. */
export function ShareStandingsDialog({ text, podium }: Props) {
  const { images, texts } = useApp();
  return (
    <SharePictureDialog
      text={text}
      label={texts.text('sharing_podium')}
      draw={() => images.createPodium(texts, podium)}
    />
  );
}
