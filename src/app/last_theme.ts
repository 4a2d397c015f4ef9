import type { KeyValueStore } from '#/platform/key_value_store';

const key = 'theme';

/**
 * The page has the colours of the application already while that is being loaded: in the dark, a white
 * one would dazzle. Without a chosen theme it follows the device, in `theme.css`: that may have become dark
 * since.
 */
export const showLastTheme = (store: KeyValueStore): Promise<void> =>
  store.read(key).then(
    theme => {
      if (theme) document.documentElement.dataset.theme = theme;
    },
    // If the browser stores nothing, the application reports that itself.
    () => {},
  );

/**
 * An empty text stands for that of the device. If it cannot be stored, the next start may flash in the wrong
 * colours, and nothing worse.
 */
export const keepTheme = (store: KeyValueStore, theme: string): Promise<void> =>
  store.write(key, theme).catch(() => {});
