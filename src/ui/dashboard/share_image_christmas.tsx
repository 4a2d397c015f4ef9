import { useState } from 'react';
import { useApp } from '#/app/app';
import type { SimpleBoardGame } from '#/models/simple_board_game';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Loading } from '#/ui/widgets/frames/loading';
import { ClearableField } from '#/ui/widgets/inputs/clearable_field';
import { Icon } from '#/ui/widgets/pictures/icon';
import { useDrawing } from '#/ui/widgets/pictures/use_drawing';

type Props = { games: readonly SimpleBoardGame[]; title: string };

/** Hangs the games on a Christmas tree, below a greeting of the user's own. */
export function ShareImageChristmas({ games, title: proposal }: Props) {
  const { images, store, texts } = useApp();
  const [title, setTitle] = useState(proposal);
  useAskBeforeLosing(title);
  const [isDrawing, startDrawing] = useDrawing();
  const draw = () =>
    startDrawing(() => {
      const { shareImageCaption: caption } = store.getState().preferences;
      return images.christmasImage(games, { title: title.trim() || null, caption });
    });
  return (
    <ScaffoldDialog
      badge={<Icon name="image" size={70} />}
      title={texts.text('share_image')}
      actions={[
        ...(isDrawing ? [] : [{ text: 'create_image', run: draw } as const]),
        { text: 'cancel' },
      ]}
    >
      {isDrawing ? (
        <Loading text={texts.text('drawing_image')} />
      ) : (
        <ClearableField name="title" value={title} onChanged={setTitle} />
      )}
    </ScaffoldDialog>
  );
}
