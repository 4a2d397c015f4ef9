/** One file of an archive. It is read when it is asked for: all photos at once are too many. */
export type ArchiveEntry = Readonly<{ name: string; read: () => Promise<Blob> }>;
