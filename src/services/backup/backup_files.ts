import { now } from '#/extensions/date_time';
import { sum } from '#/extensions/list';
import { checkFileName, type FileStore } from '#/platform/file_store';
import { LogsModule } from '#/platform/logs_module';
import type { ArchiveEntry } from '#/services/backup/archive_entry';
import { Backup, BackupError } from '#/services/backup/backup';
import { writeJson } from '#/services/backup/json_service';
import { isTar, readTar, writeTar } from '#/services/backup/tar';
import { isZip, readZip, writeZip } from '#/services/backup/zip';
import { isBackup } from '#/services/file_service';

/** The rows alone, or an archive with the pictures that they refer to. */
export type BackupType = 'JSON' | 'ZIP' | 'TAR';

/** The name of the rows inside an archive, and the start of every backup's own name. */
const NAME = 'LudorinExport';

/** So much text can be read at once. It is several times what the longest logs need. */
const LARGEST_FILE = 100_000_000;
/** Photos hardly get smaller in an archive: what unpacks to more than this was made to do harm. */
const LARGEST_GROWTH = 20;

/** The pictures that the rows refer to, as far as they are still there. */
export async function findPictures(rows: Backup, files: FileStore): Promise<File[]> {
  const stored = new Map((await files.list()).map(file => [file.name, file]));
  const names = Backup.getPictures(rows);
  const pictures = names.map(name => stored.get(name)).filter(file => file !== undefined);
  const missing = names.length - pictures.length;
  if (missing > 0) LogsModule.logErrorToDataBase(new Error(`Pictures not found: ${missing}`));
  return pictures;
}

/** A file named after the present moment. It is not stored yet. */
export async function writeBackup(
  rows: Backup,
  pictures: readonly File[],
  kind: BackupType,
): Promise<File> {
  const name = `${NAME}_${now().replace(/[-:]/g, '').replace(' ', '-')}`;
  if (kind === 'JSON') return writeJson(rows, name);
  const files = [await writeJson(rows, NAME), ...pictures];
  const archive = kind === 'ZIP' ? await writeZip(files) : writeTar(files);
  return new File([archive], `${name}.${kind.toLowerCase()}`, { type: archive.type });
}

export type BackupContent = Readonly<{
  rows: Backup;
  /** null for a backup that was made without any. */
  pictures: readonly ArchiveEntry[] | null;
}>;

/**
 * The content of a backup of any kind, whatever its name is. Everything is checked before the answer.
 * Damaged pictures are left out; raises a `BackupError` when the rows are damaged, or it is no backup.
 */
export async function readBackup(file: Blob): Promise<BackupContent> {
  try {
    const entries = await readArchive(file);
    if (!entries) {
      checkSizes([file], file.size);
      return { rows: Backup.fromJson(await file.text()), pictures: null };
    }
    checkSizes(entries, file.size);
    const json = findRows(entries);
    if (!json) throw new BackupError('The archive holds no backup');
    await json.check();
    const rows = Backup.fromJson(await (await json.read()).text());
    const whole: ArchiveEntry[] = [];
    for (const entry of entries) {
      try {
        await entry.check();
        whole.push(entry);
      } catch (error) {
        LogsModule.logErrorToDataBase(error);
      }
    }
    return { rows, pictures: whole.flatMap(asPicture) };
  } catch (error) {
    if (error instanceof BackupError) throw error;
    throw new BackupError((error as Error).message, { cause: error });
  }
}

function checkSizes(files: readonly Readonly<{ size: number }>[], packed: number): void {
  const sizes = files.map(({ size }) => size);
  if (sizes.some(size => size > LARGEST_FILE)) throw new BackupError('A file is too large');
  if (sum(sizes) > LARGEST_FILE + packed * LARGEST_GROWTH) {
    throw new BackupError('The archive unpacks to too much');
  }
}

/** null for a file that is no archive. */
async function readArchive(file: Blob): Promise<ArchiveEntry[] | null> {
  if (await isZip(file)) return readZip(file);
  return (await isTar(file)) ? readTar(file) : null;
}

const findRows = (entries: readonly ArchiveEntry[]): ArchiveEntry | undefined =>
  entries.find(({ name }) => name === `${NAME}.json`) ??
  // macOS puts a "._x.json" with its own notes before each "x.json".
  entries.find(({ name }) => /(^|\/)(?!\._)[^/]*\.json$/.test(name));

/**
 * Picture files are stored in one folder and named in rows without a path. Entries that would be written
 * outside of it, or over a backup of the user there, are left out.
 */
function asPicture(entry: ArchiveEntry): ArchiveEntry[] {
  const path = entry.name.replace(/^\.\//, '').split('/');
  const fileName = path.at(-1) ?? '';
  try {
    path.forEach(checkFileName);
    return isBackup(fileName) ? [] : [{ ...entry, name: fileName }];
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    return [];
  }
}
