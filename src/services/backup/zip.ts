import { type ArchiveEntry, addEntry } from '#/services/backup/archive_entry';

/** Few people ever make an archive, so what packs it is loaded when it is needed. */
async function loadZip() {
  const zip = await import('@zip.js/zip.js/lib/zip-core-native.js');
  // The browser packs beside the page by itself.
  zip.configure({ useWebWorkers: false });
  return zip;
}

export async function writeZip(files: readonly File[]): Promise<Blob> {
  const { BlobReader, BlobWriter, ZipWriter } = await loadZip();
  const archive = new ZipWriter(new BlobWriter('application/zip'));
  for (const file of files) {
    await archive.add(file.name, new BlobReader(file), {
      lastModDate: new Date(file.lastModified),
    });
  }
  return archive.close();
}

/** The files of an archive, without its folders. Each is unpacked when it is read. */
export async function readZip(archive: Blob): Promise<ArchiveEntry[]> {
  const { BlobReader, BlobWriter, ZipReader } = await loadZip();
  // By default, the library refuses the whole archive for one odd name. The reader of the backup skips that file.
  const options = { filenameValidation: 'tolerant' } as const;
  const files: ArchiveEntry[] = [];
  for await (const entry of new ZipReader(new BlobReader(archive), options).getEntriesGenerator()) {
    if (entry.directory) continue;
    addEntry(files, {
      name: entry.filename,
      // Unpacking ends with an error when there turns out to be more.
      size: entry.uncompressedSize,
      read: () => entry.getData(new BlobWriter()),
      check: () => entry.getData(new WritableStream(), { checkSignature: true }),
    });
  }
  return files;
}

export async function isZip(file: Blob): Promise<boolean> {
  const start = new Uint8Array(await file.slice(0, 4).arrayBuffer());
  return ['PK\x03\x04', 'PK\x05\x06'].includes(String.fromCharCode(...start));
}
