import type { FileToWrite } from '#/platform/file_writer.worker';
import { LogsModule } from '#/platform/logs_module';

type FileData = Blob | Uint8Array<ArrayBuffer> | string;

/**
 * The application's folder: the user's photos, downloaded covers and backups. It has no folders
 * inside; a name that could lead elsewhere is refused with an error.
 */
export type FileStore = Readonly<{
  /** Replaces a file of that name. Until the new one is whole, the old content stands. */
  write(name: string, data: FileData): Promise<void>;
  /** The content with its size, type and last change; null if there is no such file. */
  read(name: string): Promise<File | null>;
  list(): Promise<File[]>;
  /** Deleting a file that does not exist is no error. */
  delete(name: string): Promise<void>;
  /**
   * The address of the file for an `<img>`, or null if it does not exist. Until the file changes, each call
   * returns the same promise, so that lists can ask again and again.
   */
  address(name: string): Promise<string | null>;
  /** Deletes what a closed page left half-written. Nothing may be written meanwhile. */
  deleteDrafts(): Promise<void>;
}>;

/** The file that a row names. Old rows hold the whole path that it once had. */
export const fileNameOf = (picture: string): string => picture.slice(picture.lastIndexOf('/') + 1);

/** Names also come out of backups that somebody else wrote. */
export function checkFileName(name: string): void {
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is looked for
  if (/^\.{0,2}$|[/\\\x00-\x1f]/.test(name)) {
    throw new Error('A file cannot have this name');
  }
}

/** The operations in which the stores differ. The names they get have been checked. */
type Folder = Readonly<{
  write(name: string, data: Blob): Promise<void>;
  read(name: string): Promise<File | null>;
  list(): Promise<File[]>;
  delete(name: string): Promise<void>;
  deleteDrafts(): Promise<void>;
}>;

class FolderFileStore implements FileStore {
  readonly #folder: Folder;
  readonly #addresses = new Map<string, Promise<string | null>>();

  constructor(folder: Folder) {
    this.#folder = folder;
  }

  async write(name: string, data: FileData): Promise<void> {
    checkFileName(name);
    await this.#folder.write(name, data instanceof Blob ? data : new Blob([data]));
    this.#forgetAddress(name);
  }

  async read(name: string): Promise<File | null> {
    checkFileName(name);
    return this.#folder.read(name);
  }

  list(): Promise<File[]> {
    return this.#folder.list();
  }

  async delete(name: string): Promise<void> {
    checkFileName(name);
    await this.#folder.delete(name);
    this.#forgetAddress(name);
  }

  deleteDrafts(): Promise<void> {
    return this.#folder.deleteDrafts();
  }

  address(name: string): Promise<string | null> {
    let address = this.#addresses.get(name);
    if (!address) {
      address = this.#makeAddress(name);
      this.#addresses.set(name, address);
    }
    return address;
  }

  async #makeAddress(name: string): Promise<string | null> {
    try {
      const file = await this.read(name);
      // Browsers tell photos apart by their bytes. By its type, they would also draw an SVG out of somebody else's
      // backup, which could keep them busy for ever at each start.
      return file && URL.createObjectURL(file.slice(0, file.size, 'image/jpeg'));
    } catch (error) {
      // If a picture cannot be shown, only its place stays empty.
      LogsModule.logErrorToDataBase(error);
      return null;
    }
  }

  #forgetAddress(name: string): void {
    const address = this.#addresses.get(name);
    this.#addresses.delete(name);
    void address?.then(url => url && URL.revokeObjectURL(url));
  }
}

export const browserFileStore = (): FileStore => new FolderFileStore(browserFolder);

export const memoryFileStore = (): FileStore => new FolderFileStore(memoryFolder());

/** TypeScript does not know `move` yet. */
type MovableFile = FileSystemFileHandle & { move(name: string): Promise<void> };

/** The names of files that are being written. The second ending is that of the browser itself. */
const isDraft = (name: string): boolean => /\.(draft|crswap)$/.test(name);

const browserFolder: Folder = {
  async write(name, data) {
    const folder = await openFolder();
    const draft = `${crypto.randomUUID()}.draft`;
    const file = (await folder.getFileHandle(draft, { create: true })) as MovableFile;
    try {
      await fill(file, data);
      await file.move(name);
    } catch (error) {
      await folder.removeEntry(draft).catch(() => {});
      throw error;
    }
  },

  async read(name) {
    const folder = await openFolder();
    return unlessMissing(async () => (await folder.getFileHandle(name)).getFile());
  },

  async list() {
    const files: Promise<File | null>[] = [];
    for await (const handle of (await openFolder()).values()) {
      if (handle.kind === 'file' && !isDraft(handle.name)) {
        // Another operation may delete it meanwhile.
        files.push(unlessMissing(() => (handle as FileSystemFileHandle).getFile()));
      }
    }
    return (await Promise.all(files)).filter(file => file !== null);
  },

  async delete(name) {
    const folder = await openFolder();
    await unlessMissing(() => folder.removeEntry(name));
  },

  async deleteDrafts() {
    const folder = await openFolder();
    const names: string[] = [];
    for await (const { kind, name } of folder.values()) {
      if (kind === 'file' && isDraft(name)) names.push(name);
    }
    for (const name of names) await folder.removeEntry(name);
  },
};

async function fill(file: FileSystemFileHandle, data: Blob): Promise<void> {
  // Safari learned this late; before, it writes files only in a worker.
  if (!file.createWritable) return writeInWorker(file, data);
  const writable = await file.createWritable();
  try {
    await writable.write(data);
    await writable.close();
  } catch (error) {
    await writable.abort().catch(() => {});
    throw error;
  }
}

async function openFolder(): Promise<FileSystemDirectoryHandle> {
  const root = await navigator.storage.getDirectory();
  return root.getDirectoryHandle('files', { create: true });
}

async function unlessMissing<T>(work: () => Promise<T>): Promise<T | null> {
  try {
    return await work();
  } catch (error) {
    if (error instanceof DOMException && error.name === 'NotFoundError') return null;
    throw error;
  }
}

function memoryFolder(): Folder {
  const files = new Map<string, File>();
  return {
    write: async (name, data) => {
      files.set(name, new File([data], name, { type: data.type }));
    },
    read: async name => files.get(name) ?? null,
    list: async () => [...files.values()],
    delete: async name => {
      files.delete(name);
    },
    deleteDrafts: async () => {},
  };
}

function writeInWorker(file: FileSystemFileHandle, data: Blob): Promise<void> {
  const worker = new Worker(new URL('./file_writer.worker.ts', import.meta.url), {
    type: 'module',
  });
  return new Promise<void>((resolve, reject) => {
    worker.onmessage = ({ data: error }) => (error === null ? resolve() : reject(error));
    worker.onerror = reject;
    worker.postMessage({ file, data } satisfies FileToWrite);
  }).finally(() => worker.terminate());
}
