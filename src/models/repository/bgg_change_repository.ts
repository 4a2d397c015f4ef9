import type { EntryTexts } from '#/models/entry_texts';
import type { OlderPlayChanges, ToldPlay } from '#/models/play_changes';
import type { OwnPlayTexts } from '#/models/play_texts';
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';
import type { Told } from '#/models/told';

/** One try to add something on BGG. */
type Sending = Readonly<{ id: string; date: string }>;
export type SentPlay = Sending &
  Readonly<{
    gameId: number | null;
    texts: OwnPlayTexts;
    /** It comes from a backup, and was sent later than that was made, or never. */
    isOld?: boolean;
  }>;

/** Why BGG does not take a change, in its own words, and when it said so. */
type Refusable = Readonly<{ refusal?: string; refusedDate?: string }>;

/** null in notes of older versions, which did not say what it was before. */
type ToldEntry = (Refusable & Told<Partial<EntryTexts>>) | null;

/** What there is to say of each kind of change, beside the id of what was changed. */
type Data = Readonly<{
  /** By the id of the play. Nothing was told yet of one that BGG gets as a whole. */
  play: Refusable &
    (Told<ToldPlay> | OlderPlayChanges) &
    Readonly<{
      /** A new play that was sent, as long as nobody knows whether it arrived. */
      sent: SentPlay | null;
      /** When BGG took it as a new one, which its lists may show only later. */
      addedDate?: string;
    }>;
  /**
   * By the id that BGG gave to the play. Older versions did not note its game. `addedDate`: as for a play
   * that is still here.
   */
  deletedPlay: (Refusable & Readonly<{ gameId: number | null; addedDate?: string }>) | null;
  /**
   * By the id of the game, as the parts of its entry. `sent`: BGG was asked to add it. `hadEntry`: it
   * comes back, and BGG knew it before.
   */
  newGame: Refusable & Readonly<{ sent: Sending | null; hadEntry?: boolean }>;
  comment: ToldEntry;
  rating: ToldEntry;
  status: ToldEntry;
  /** By the id that the game had. */
  deletedGame: Refusable &
    Readonly<{
      /** Older versions did not note it. */
      name?: string;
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
  /** Whom it concerns on BGG; null when nobody knows. */
  username: optional(text),
  /** JSON. */
  data: optional(text),
  /** When BGG and this device came to agree; null until then. */
  doneDate: optional(text),
});

export type BggChangeRepository = RowOf<typeof changes>;
export const BggChangeRepository = changes;

/** Something that was changed here and that BGG has not heard of yet, or may not list yet. */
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
