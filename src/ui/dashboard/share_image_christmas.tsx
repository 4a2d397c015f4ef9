/*
 * Asks for a title and then draws the games of this year into a picture with it. `isDrawing`
 * switches the dialog between two states: the field with a button to create the image, or a
 * loading text with nothing but 'cancel', so that no second drawing can be started from here
 * meanwhile.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import { getGamesThisYear } from '#/lists/christmas';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { useAskBeforeLosing } from '#/ui/widgets/dialog/use_ask_before_leaving';
import { Loading } from '#/ui/widgets/frames/loading';
import { ClearableField } from '#/ui/widgets/inputs/clearable_field';
import { Icon } from '#/ui/widgets/pictures/icon';
import { useDrawing } from '#/ui/widgets/pictures/use_drawing';

type Props = { title: string };

/** Hangs the games of this year on a Christmas tree, below a greeting of the user's own. */
export function ShareImageChristmas({ title: proposal }: Props) {
  const app = useApp();
  const { images, store, texts } = app;
  // The proposal is only the starting value; a later change of the prop would not replace what was
  // typed.
  const [title, setTitle] = useState(proposal);
  useAskBeforeLosing(title);
  const [isDrawing, startDrawing] = useDrawing();
  const draw = () =>
    startDrawing(async () => {
      // Read when the drawing starts, so the caption follows the preferences of that moment.
      const { shareImageCaption: caption } = store.getState().preferences;
      // A title of nothing but spaces becomes null, and ' Merry ' becomes 'Merry'.
      return images.christmasImage(await getGamesThisYear(app), {
        title: title.trim() || null,
        caption,
      });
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
