import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** The data of each kind of note. */
type Data = Readonly<{
  /** By the id that the player had: as whom BGG still knows somebody. */
  mergedPlayer: Readonly<{ name: string; bggUsername: string | null; survivorId: number }>;
  /** By 0: for the names that players and locations had before they were renamed, their ids. */
  formerNames: Readonly<Record<'players' | 'locations', Readonly<Record<string, number>>>>;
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
