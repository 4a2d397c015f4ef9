import { browserFileStore } from '#/platform/file_store';

const files = browserFileStore();
const million = new Blob([new Uint8Array(1_000_000)]);

/** The test calls these functions in the page, with the real folder of files. */
const page = {
  list: async () => (await files.list()).map(({ name, size }) => `${name} ${size}`),
  write: (name: string, megabytes: number) =>
    files.write(name, new Blob(Array(megabytes).fill(million))),
  deleteDrafts: () => files.deleteDrafts(),

  /** Whether the browser shows the picture as a cover or a face. */
  async isShown(name: string, picture: string) {
    await files.write(name, await (await fetch(picture)).blob());
    const image = new Image();
    image.src = (await files.address(name)) ?? '';
    return image.decode().then(
      () => true,
      () => false,
    );
  },

  /** Everything, drafts included. */
  async look() {
    const root = await navigator.storage.getDirectory();
    const names: string[] = [];
    for await (const name of (await root.getDirectoryHandle('files')).keys()) names.push(name);
    return names;
  },
};

export type FilesPage = typeof page;
Object.assign(globalThis, { files: page });
