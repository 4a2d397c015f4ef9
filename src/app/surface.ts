import type { KeyValueStore } from '#/platform/key_value_store';

const key = 'surface';

const show = (color: string) => {
  document.documentElement.style.backgroundColor = color;
};

/**
 * The page has the colour of the application already while that is being loaded: in the dark, a white
 * one would dazzle. Before the very first start it is that of the device, in `app.css`.
 */
export const showLastSurface = (store: KeyValueStore): Promise<void> =>
  store.read(key).then(
    color => show(color ?? ''),
    // Where nothing can be stored, the application itself says so.
    () => {},
  );

export function keepSurface(store: KeyValueStore, color: string): void {
  show(color);
  // Without it, the next start only looks less calm.
  store.write(key, color).catch(() => {});
}
