import type { EntryTexts } from '#/models/entry_texts';
import type { PlayVersion } from '#/models/play_texts';
import type { DataOf } from '#/models/repository/bgg_change_schema';
import {
  integer,
  optional,
  type RowOf,
  type Stored,
  tableRecord,
  text,
} from '#/models/repository/record';

type WithBase<Kind extends 'play' | 'entry', Version> = Omit<DataOf<Kind>, 'base'> &
  Readonly<{ base: readonly Version[] }>;

type Data = Readonly<{
  play: WithBase<'play', PlayVersion>;
  deletedPlay: DataOf<'deletedPlay'>;
  entry: WithBase<'entry', Partial<EntryTexts>>;
}>;

export type BggChangeKind = keyof Data;

/** All versions of one thing that this device and BGG have had in common. */
export type History<Version> = Pick<
  WithBase<'entry', Version>,
  'base' | 'sentDate' | 'unanswered' | 'addedDate'
>;

export type PlayHistory = Data['play'];

const changes = tableRecord('BggChange', {
  id: optional(integer),
  kind: text,
  entryId: integer,
  /** The account that it concerns on BGG; null when nobody knows. */
  username: optional(text),
  /** JSON. */
  data: text,
  /** When BGG and this device came to agree; null until then. */
  doneDate: optional(text),
});

export type BggChangeRepository = RowOf<typeof changes>;
export const BggChangeRepository = changes;

/** How far this device and BGG agree on a play or an entry, or a change that BGG does not have yet. */
export type BggChange<Kind extends BggChangeKind = BggChangeKind> = {
  [K in Kind]: Omit<Stored<BggChangeRepository>, 'kind' | 'data'> &
    Readonly<{ kind: K; data: Data[K] }>;
}[Kind];
