export type FileToWrite = Readonly<{ file: FileSystemFileHandle; data: Blob }>;

/** Exists in workers only, and so in no type of a page. */
type WorkerFileHandle = FileSystemFileHandle & {
  createSyncAccessHandle(): Promise<{
    truncate(size: number): void;
    write(data: ArrayBuffer, options: { at: number }): number;
    flush(): void;
    close(): void;
  }>;
};

/** Pictures fit into one piece, large backups must not fill the memory. */
const PIECE = 8_000_000;

self.onmessage = async ({ data }: MessageEvent<FileToWrite>) => {
  self.postMessage(
    await write(data).then(
      () => null,
      error => error,
    ),
  );
};

async function write({ file, data }: FileToWrite): Promise<void> {
  const target = await (file as WorkerFileHandle).createSyncAccessHandle();
  try {
    target.truncate(0);
    for (let at = 0; at < data.size; at += PIECE) {
      const piece = await data.slice(at, at + PIECE).arrayBuffer();
      if (target.write(piece, { at }) < piece.byteLength) {
        throw new DOMException('The device is full', 'QuotaExceededError');
      }
    }
    target.flush();
  } finally {
    target.close();
  }
}
