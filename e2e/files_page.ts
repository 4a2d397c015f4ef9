import { browserFileStore } from '#/platform/file_store';

const files = browserFileStore();

/** The test calls these functions in the page, with the real folder of files. */
const page = {
  list: async () => (await files.list()).map(({ name, size }) => `${name} ${size}`),
  write: (name: string) => files.write(name, new Blob([new Uint8Array(1_000_000)])),

  /** Everything but the end of a `write`: however slow the test is, it finds the file unfinished. */
  beginToWrite(name: string) {
    FileSystemWritableFileStream.prototype.close = () => new Promise(() => {});
    return files.write(name, new Blob([new Uint8Array(9_000_000)]));
  },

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
