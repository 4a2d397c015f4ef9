import { useContext, useState } from 'react';
import { useApp } from '#/app/app';
import { EntryIdContext } from '#/app/entry';
import { showErrorSnackbar } from '#/app/feedback';
import { LogsModule } from '#/platform/logs_module';

type Draw = () => Promise<File>;

/** For a dialog that draws a picture: the gallery takes the dialog's place and shows it. */
export function useDrawing(): readonly [isDrawing: boolean, start: (draw: Draw) => Promise<void>] {
  const app = useApp();
  const { navigator } = app;
  const id = useContext(EntryIdContext);
  const [isDrawing, setDrawing] = useState(false);
  const start = async (draw: Draw) => {
    setDrawing(true);
    // If the user closes the dialog, the picture is no longer needed.
    const isWanted = () => navigator.stack.at(-1)?.id === id;
    try {
      const { name } = await draw();
      if (!isWanted()) return;
      const picture = { tag: 'share', image: name, imageState: null, content: null };
      navigator.replace('/gallery', { galleryItems: [picture], initialIndex: 0 });
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      if (!isWanted()) return;
      navigator.pop(null, id);
      showErrorSnackbar(app, error);
    }
  };
  return [isDrawing, start];
}
