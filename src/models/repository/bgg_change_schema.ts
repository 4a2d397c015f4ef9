import * as v from 'valibot';
import { entryParts } from '#/models/edit_collection';

const id = v.nullable(v.number());
const date = v.optional(v.string());

/** Why BGG does not take a change, in its own words, and when it said so. */
const refusal = { refusal: v.optional(v.string()), refusedDate: date };

/** All versions of one thing that this device and BGG have had in common. */
const historyOf = (version: v.GenericSchema) => ({
  /**
   * The version that both last agreed upon, and all that were sent to BGG since, the latest last. BGG's lists
   * may still show any of them.
   */
  base: v.array(version),
  /** When BGG was sent the latest. */
  sentDate: date,
  /** How many of the latest have no answer. BGG may have any of them, or the one before. */
  unanswered: v.number(),
  /** When BGG was sent it as a new one. Its lists may show it only later. */
  addedDate: date,
});

/** As `PlayVersion.pack` gives it. */
const packedPlay = v.object({
  facts: v.array(v.nullable(v.string())),
  place: id,
  players: v.array(v.array(v.nullable(v.union([v.string(), v.number()])))),
});

/** The data of each kind of change and note. */
const schemas = {
  /**
   * By the id of the play. It stays as long as the play. As long as the play has no id on BGG, it may be there in
   * any version of `base`.
   */
  play: v.object({
    ...refusal,
    ...historyOf(packedPlay),
    /** By the name of a list on BGG: how many versions at the beginning of `base` it has left behind. */
    outdated: v.optional(v.record(v.string(), v.number())),
    /**
     * A backup has it from before BGG got it, or it was scanned from a phone with the same account. Another device may
     * have sent it since, and changed it there.
     */
    isCopied: v.optional(v.boolean()),
    /** An older version noted nothing of the play: `base` is what stood here, and BGG may never have had it. */
    isAssumed: v.optional(v.boolean()),
  }),
  /** By the id that BGG gave to the play. `addedDate`: as for a play that is still here. */
  deletedPlay: v.object({ ...refusal, gameId: id, addedDate: date }),
  /**
   * An entry of the user's collection, by the BGG id of the game. It stays as long as BGG has it, or is to get it,
   * and after the game was deleted here.
   */
  entry: v.object({
    ...refusal,
    ...historyOf(v.record(v.string(), v.string())),
    /** The parts that were changed here. In all others, both sides agree. */
    changed: v.array(v.picklist(entryParts)),
    /** When it was last changed there, by BGG's own clock. */
    lastmodified: date,
    /** The latest version comes from a backup. BGG may have got it, and newer ones, long ago. */
    isRestored: v.optional(v.boolean()),
    /**
     * The game was deleted here, and BGG has yet to delete its entries. `name`: that of the game, whose row may be
     * gone. `collId`: the entry that stood for it, if it was known. `lastCollId`: BGG numbers its entries, and those
     * up to this one were there at that time; null: all of them.
     */
    deletion: v.optional(v.object({ name: v.string(), collId: id, lastCollId: id })),
    /** BGG has deleted those up to this one. Its lists may still show them. */
    goneCollId: v.optional(v.number()),
  }),
  /**
   * By the id of a player or location: a name that BGG may still have for it, from before it was renamed or
   * from another one that turned out to be the same.
   */
  formerPlayer: v.object({ name: v.string(), bggUsername: v.optional(v.nullable(v.string())) }),
  formerLocation: v.object({ name: v.string() }),
  /** By its id: a game that was entered by hand and deleted. Its plays may have kept its row. */
  deletedGame: v.object({}),
  /** The last import, by 0. `owner`: the account from which the log came, '' if nobody has named it. */
  import: v.object({ lastCollId: v.number(), owner: v.string() }),
};

type Frozen<T> = { readonly [Key in keyof T]: Frozen<T[Key]> };
export type DataOf<Kind extends keyof typeof schemas> = Frozen<
  v.InferOutput<(typeof schemas)[Kind]>
>;

type Row = Readonly<{ kind: string; data: string }>;

/** Whether a change or note that comes from a file can be read: one that cannot would hold up all others. */
export function isReadable({ kind, data }: Row): boolean {
  try {
    return v.is(schemas[kind as keyof typeof schemas], JSON.parse(data));
  } catch {
    return false;
  }
}
