import { type ArchiveEntry, addEntry } from '#/services/backup/archive_entry';

/**
 * An archive is one header of 512 bytes for each file, followed by the file. Both directions work
 * with references to the files, so that hundreds of photos never come into memory.
 */
const BLOCK = 512;
const NAME_LENGTH = 100;
/** A longer name stands before its file, as the content of an entry of this type. */
const LONG_NAME = 'L';
/** The place of the checksum in the header. It counts its own bytes as spaces. */
const SUM = { start: 148, end: 156 };

export function writeTar(files: readonly File[]): Blob {
  const parts = files.flatMap(file => [
    ...(bytesOf(file.name).length > NAME_LENGTH
      ? entry(new File([file.name, '\0'], '././@LongLink'), LONG_NAME)
      : []),
    ...entry(file, '0'),
  ]);
  return new Blob([...parts, new Uint8Array(2 * BLOCK)], { type: 'application/x-tar' });
}

const entry = (file: File, type: string): BlobPart[] => [
  header(file, type),
  file,
  new Uint8Array((BLOCK - (file.size % BLOCK)) % BLOCK),
];

/**
 * The files of an archive, without its folders and links. Copies that broke have zeros in place of a
 * part: the files behind it are found again, and one that ends in it fails its check.
 */
export async function readTar(archive: Blob): Promise<ArchiveEntry[]> {
  const entries: ArchiveEntry[] = [];
  let longName = '';
  for (let at = await findHeader(archive, 0); at !== null; ) {
    const block = await readBlock(archive, at);
    const size = readNumber(block, 124, 136);
    const start = at + BLOCK;
    const end = start + size;
    const type = readText(block, 156, 157);
    const name = longName || readName(block);
    if (!(end <= archive.size)) {
      addEntry(entries, cutOff(name));
      break;
    }
    const next = start + Math.ceil(size / BLOCK) * BLOCK;
    if (['', '0'].includes(type)) {
      const data = archive.slice(start, end);
      const check = async () => {
        // Only headers have checksums. That a file was cut off shows only by the zeros at its end.
        if (size === 0 || isTarHeader(await readBlock(archive, next))) return;
        if (isEmpty(await readBlock(data, Math.max(0, size - BLOCK)))) throw new Error(CUT_OFF);
      };
      addEntry(entries, { name, size, read: async () => data, check });
    }
    // No file has a name that is longer than a block.
    longName = type === LONG_NAME ? readText(await readBlock(archive, start), 0, size) : '';
    at = await findHeader(archive, next);
  }
  return entries;
}

const CUT_OFF = 'The archive ends too early';

function cutOff(name: string): ArchiveEntry {
  const fail = async () => {
    throw new Error(CUT_OFF);
  };
  return { name, size: 0, read: fail, check: fail };
}

/** The position of the next file; null after the last one. */
async function findHeader(archive: Blob, from: number): Promise<number | null> {
  let length = BLOCK;
  for (let at = from; at < archive.size; at += length, length = 2000 * BLOCK) {
    const part = new Uint8Array(await archive.slice(at, at + length).arrayBuffer());
    for (let i = 0; i < part.length; i += BLOCK) {
      if (isTarHeader(part.subarray(i, i + BLOCK))) return at + i;
    }
  }
  return null;
}

export const isTar = async (file: Blob): Promise<boolean> => isTarHeader(await readBlock(file, 0));

const readBlock = async (archive: Blob, at: number): Promise<Uint8Array> =>
  new Uint8Array(await archive.slice(at, at + BLOCK).arrayBuffer());

const isEmpty = (block: Uint8Array): boolean => block.every(byte => byte === 0);

function isTarHeader(block: Uint8Array): boolean {
  const sum = readNumber(block, SUM.start, SUM.end);
  return block.length === BLOCK && !Number.isNaN(sum) && sum === sumOf(block);
}

const sumOf = (block: Uint8Array): number =>
  block.reduce((sum, byte, at) => sum + (at >= SUM.start && at < SUM.end ? 32 : byte), 0);

const readText = (block: Uint8Array, start: number, end: number): string =>
  new TextDecoder().decode(block.subarray(start, end)).split('\0', 1)[0] ?? '';

function readName(block: Uint8Array): string {
  const folder = readText(block, 257, 262) === 'ustar' ? readText(block, 345, 500) : '';
  const name = readText(block, 0, NAME_LENGTH);
  return folder ? `${folder}/${name}` : name;
}

/** Numbers are written in base 8. With a sign, a size would lead back to what was read already. */
function readNumber(block: Uint8Array, start: number, end: number): number {
  const digits = readText(block, start, end).trim();
  return /^[0-7]+$/.test(digits) ? Number.parseInt(digits, 8) : Number.NaN;
}

const bytesOf = (text: string): Uint8Array => new TextEncoder().encode(text);

function header(file: File, type: string): Uint8Array<ArrayBuffer> {
  const block = new Uint8Array(BLOCK);
  const write = (text: string, at: number) => block.set(bytesOf(text), at);
  const octal = (value: number, digits: number) => value.toString(8).padStart(digits, '0');
  block.set(bytesOf(file.name).subarray(0, NAME_LENGTH));
  write('0000644', 100);
  write('0000000', 108);
  write('0000000', 116);
  write(octal(file.size, 11), 124);
  write(octal(Math.floor(file.lastModified / 1000), 11), 136);
  write(type, 156);
  write('ustar\x0000', 257);
  write(`${octal(sumOf(block), 6)}\0 `, SUM.start);
  return block;
}
