import * as v from 'valibot';
import { entryParts } from '#/models/edit_collection';

const texts = v.record(v.string(), v.string());
const id = v.nullable(v.number());
const refusal = { refusal: v.optional(v.string()), refusedDate: v.optional(v.string()) };

const date = v.optional(v.string());

const historyOf = (version: v.GenericSchema) => ({
  ...refusal,
  base: v.array(version),
  sentDate: date,
  unanswered: v.number(),
  addedDate: date,
});

/** As `PlayVersion.pack` gives it. */
const packed = v.object({
  facts: v.array(v.nullable(v.string())),
  place: id,
  players: v.array(v.array(v.nullable(v.union([v.string(), v.number()])))),
});

const schemas: Readonly<Record<string, v.GenericSchema>> = {
  play: v.object({
    ...historyOf(packed),
    isCopied: v.optional(v.boolean()),
  }),
  entry: v.object({
    ...historyOf(texts),
    changed: v.array(v.picklist(entryParts)),
    lastmodified: date,
    isRestored: v.optional(v.boolean()),
    deletion: v.optional(v.object({ name: v.string(), collId: id, lastCollId: id })),
    goneCollId: v.optional(v.number()),
  }),
  deletedPlay: v.object({ ...refusal, gameId: id, addedDate: date }),
  deletedGame: v.object({}),
  formerPlayer: v.object({ name: v.string(), bggUsername: v.optional(v.nullable(v.string())) }),
  formerLocation: v.object({ name: v.string() }),
  import: v.object({
    lastCollId: v.number(),
    owner: v.optional(v.string()),
  }),
};

type Row = Readonly<{ kind: string; data: string }>;

/** Whether a change or note that comes from a file can be read: one that cannot would hold up all others. */
export function isReadable({ kind, data }: Row): boolean {
  try {
    return schemas[kind] !== undefined && v.is(schemas[kind], JSON.parse(data));
  } catch {
    return false;
  }
}
