/*
 * Reads a code either from the live camera or from a photo in the gallery, and closes the sheet
 * with the text it finds. The camera starts once the video element is mounted and is told to stop
 * through an abort signal when that element goes. If the camera fails, a message replaces the
 * picture and the gallery button remains as the other way in.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import type { Close } from '#/app/dialog';
import { showErrorSnackbar, showSnackbar } from '#/app/feedback';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { NoReaderError } from '#/platform/code_scanner';
import { LogsModule } from '#/platform/logs_module';
import { BottomSheetDialog } from '#/ui/widgets/dialog/bottom_sheet_dialog';
import css from '#/ui/widgets/dialog/code_scanner_dialog.module.css';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/** Looks for the code of a play. Its result is the text in the code; null when the user goes back. */
export function CodeScannerDialog({ close }: { close: Close<string> }) {
  const app = useApp();
  const { platform, texts } = app;
  const { setVideo, problem } = useCamera(close);

  const readPhoto = async () => {
    try {
      const [photo] = await platform.mediaPicker.pickImages();
      // No photo was picked, so the sheet stays as it is.
      if (!photo) return;
      const text = await platform.codeScanner.read(photo);
      // A photo without a readable code leaves the sheet open for another try.
      if (text === null) showSnackbar(app, texts.text('no_play_in_code'), { error: true });
      else close(text);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      if (error instanceof NoReaderError) showSnackbar(app, texts.text(noReader), { error: true });
      else showErrorSnackbar(app, error);
    }
  };

  return (
    <BottomSheetDialog title={texts.text('scan_play')}>
      <div className={css.content}>
        {!problem && <video ref={setVideo} muted aria-hidden className={css.video} />}
        <Typography variant="normal" component="p" align="center" role="status">
          {texts.text(problem ?? 'scan_play_msg')}
        </Typography>
        <Button
          variant={problem === 'camera_error' ? 'contained' : 'text'}
          startIcon={<Icon name="photo_library" />}
          onClick={readPhoto}
        >
          {texts.text('gallery')}
        </Button>
      </div>
    </BottomSheetDialog>
  );
}

const noReader: TextKey = 'scanner_needs_connection';

/** The camera is on as long as the view stands. */
function useCamera(onFound: (text: string) => void) {
  const { codeScanner } = useApp().platform;
  // The sheet draws its content a moment after itself.
  const [video, setVideo] = useState<HTMLVideoElement | null>(null);
  // Once set, this takes the video out of the sheet. Its ref then becomes null, and the cleanup of
  // the effect aborts the scan.
  const [problem, setProblem] = useState<TextKey | null>(null);
  // Calls the latest onFound without being a dependency of the effect; otherwise a new callback on
  // a later render would restart the camera.
  const found = useEffectEvent(onFound);
  useEffect(() => {
    if (!video) return;
    const closing = new AbortController();
    // The error handler is the second argument of then, not a catch, so it sees failures of the
    // scan only and not an error thrown by found.
    codeScanner.scan(video, closing.signal).then(
      text => text !== null && found(text),
      error => {
        // After the cleanup a rejection is merely the result of stopping, so it is neither logged
        // nor shown.
        if (closing.signal.aborted) return;
        LogsModule.logErrorToDataBase(error);
        setProblem(error instanceof NoReaderError ? noReader : 'camera_error');
      },
    );
    return () => closing.abort();
  }, [codeScanner, video]);
  return { setVideo, problem };
}
