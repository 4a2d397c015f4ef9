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
  /** An entry of the user's collection, by the id of the game. It stays as long as BGG has it, or is to get it. */
  entry: Refusable &
    History<Partial<EntryTexts>> &
    Readonly<{
      /** The parts that were changed here. In all others, both sides agree. */
      changed: readonly EntryPart[];
      /** When it was last changed there, by BGG's own clock. */
      lastmodified?: string;
      /** The latest version comes from a backup. BGG may have got it, and newer ones, long ago. */
      isRestored?: boolean;
    }>;
  /** By the id that the game had. */
  deletedGame: Refusable &
    Readonly<{
      name: string;
      /** null for a game that was entered by hand. */
      bggId: number | null;
      /** Its entry on BGG; null as long as nobody knows it, 0 when there is none. */
      collId: number | null;
      /** When BGG was asked to add the game. */
      addedDate: string | null;
      /** BGG numbers its entries: those up to this one were there when the game was deleted. */
      lastCollId: number;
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
