import type { EntryPart } from '#/models/edit_collection';
import type { EntryTexts } from '#/models/entry_texts';
import type { PlayVersion } from '#/models/play_texts';
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** All versions of one thing that this device and BGG have had in common. */
export type History<Version> = Readonly<{
  /**
   * The version that both last agreed upon, and all that were sent to BGG since, the latest last. BGG's lists
   * may still show any of them.
   */
  base: readonly Version[];
  /** When BGG was sent the latest. */
  sentDate?: string;
  /** How many of the latest have no answer. BGG may have any of them, or the one before. */
  unanswered: number;
  /** When BGG was sent it as a new one. Its lists may show it only later. */
  addedDate?: string;
}>;

/** Why BGG does not take a change, in its own words, and when it said so. */
type Refusable = Readonly<{ refusal?: string; refusedDate?: string }>;

/** The data of each kind of change. */
type Data = Readonly<{
  /**
   * By the id of the play. It stays as long as the play. As long as the play has no id on BGG, it may be there in
   * any version of `base`.
   */
  play: Refusable &
    History<PlayVersion> &
    Readonly<{
      /** A backup has it from before BGG got it. Another device may have sent it since, and changed it there. */
      isCopied?: boolean;
    }>;
  /** By the id that BGG gave to the play. `addedDate`: as for a play that is still here. */
  deletedPlay: Refusable & Readonly<{ gameId: number | null; addedDate?: string }>;
  /**
   * An entry of the user's collection, by the BGG id of the game. It stays as long as BGG has it, or is to get it,
   * and after the game was deleted here.
   */
  entry: Refusable &
    History<Partial<EntryTexts>> &
    Readonly<{
      /** The parts that were changed here. In all others, both sides agree. */
      changed: readonly EntryPart[];
      /** When it was last changed there, by BGG's own clock. */
      lastmodified?: string;
      /** The latest version comes from a backup. BGG may have got it, and newer ones, long ago. */
      isRestored?: boolean;
      /** The game was deleted here, and BGG has yet to delete its entries. */
      deletion?: Readonly<{
        /** The name of the game, whose row may be gone. */
        name: string;
        /** The entry that stood for the game, if it was known. */
        collId: number | null;
        /** BGG numbers its entries: those up to this one were there at that time. null: all of them. */
        lastCollId: number | null;
      }>;
      /** BGG has deleted those up to this one. Its lists may still show them. */
      goneCollId?: number;
    }>;
}>;

export type BggChangeKind = keyof Data;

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
  [K in Kind]: Readonly<{
    id: number;
    kind: K;
    entryId: number;
    username: string | null;
    data: Data[K];
    doneDate: string | null;
  }>;
}[Kind];
