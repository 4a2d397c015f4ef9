import type { DataOf } from '#/models/repository/bgg_change_schema';
import {
  integer,
  optional,
  type RowOf,
  type Stored,
  tableRecord,
  text,
} from '#/models/repository/record';

export type BggNoteKind = 'formerPlayer' | 'formerLocation' | 'deletedGame' | 'import';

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
export type BggNote<Kind extends BggNoteKind = BggNoteKind> = Omit<
  Stored<BggNoteRepository>,
  'data'
> &
  Readonly<{ data: DataOf<Kind> }>;
