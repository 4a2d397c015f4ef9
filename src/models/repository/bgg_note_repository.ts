import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** The data of each kind of note. */
type Data = Readonly<{
  /**
   * By the id of a player or location: a name that BGG may still have for it, from before it was renamed or
   * from another one that turned out to be the same.
   */
  formerPlayer: Readonly<{ name: string; bggUsername?: string | null }>;
  formerLocation: Readonly<{ name: string }>;
  /** By its id: a game that was entered by hand and deleted. Its plays may have kept its row. */
  deletedGame: Readonly<Record<string, never>>;
  /** The last import, by 0. `owner`: the account of the first one. */
  import: Readonly<{ lastCollId: number; owner?: string }>;
}>;

export type BggNoteKind = keyof Data;

const notes = tableRecord('BggNote', {
  id: optional(integer),
  kind: text,
  entryId: integer,
  /** The account that it concerns on BGG; null if that is unknown. */
  username: optional(text),
  /** JSON. */
  data: text,
  /** When an import was through; null until then, and for all else. */
  doneDate: optional(text),
});

export type BggNoteRepository = RowOf<typeof notes>;
export const BggNoteRepository = notes;

/** A note about the log or about BGG that the next import needs. */
export type BggNote<Kind extends BggNoteKind = BggNoteKind> = Readonly<{
  id: number;
  username: string | null;
  entryId: number;
  data: Data[Kind];
  doneDate: string | null;
}>;
