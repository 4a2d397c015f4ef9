import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { showErrorSnackbar } from '#/app/feedback';
import { LogsModule } from '#/platform/logs_module';

/** Reads what a dialog offers and tells when it is there. */
export function useLoad(load: () => Promise<unknown>): boolean {
  const fail = useFail();
  const [loaded, setLoaded] = useState(false);
  const start = useEffectEvent(() => load().then(() => setLoaded(true), fail));
  // The database looks for it while the browser paints the frame of the dialog.
  useLayoutEffect(() => void start(), []);
  return loaded;
}

/** Closes a dialog that can no longer do what it is for, and says that something went wrong. */
function useFail(): (error: unknown) => void {
  const app = useApp();
  const close = useClose();
  return error => {
    LogsModule.logErrorToDataBase(error);
    close();
    showErrorSnackbar(app, error);
  };
}
