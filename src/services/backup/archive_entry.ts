/** One file of an archive. It is read when it is asked for: all photos at once are too many. */
export type ArchiveEntry = Readonly<{
  name: string;
  /** The number of bytes that `read` gives. */
  size: number;
  read: () => Promise<Blob>;
  /** Raises an error when the file is damaged. */
  check: () => Promise<unknown>;
}>;

/** Far more than anybody has photos, and few enough for a list of them to fit into memory. */
const MOST_ENTRIES = 50_000;

export function addEntry(entries: ArchiveEntry[], entry: ArchiveEntry): void {
  if (entries.length === MOST_ENTRIES) throw new Error('The archive holds too many files');
  entries.push(entry);
}
