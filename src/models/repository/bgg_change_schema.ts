import * as v from 'valibot';
import { entryParts } from '#/models/edit_collection';

const texts = v.record(v.string(), v.string());
const players = v.array(
  v.objectWithRest({ key: v.string(), name: v.string(), username: v.string() }, v.string()),
);
const play = v.object({ facts: texts, players });
const refusal = v.optional(v.string());
const sending = { id: v.string(), date: v.string() };
const id = v.nullable(v.number());
const ids = v.record(v.string(), v.number());
const collIds = v.array(v.number());

const toldPlay = v.object({
  told: v.array(play),
  isHeard: v.boolean(),
  sent: v.nullable(
    v.object({ ...sending, gameId: id, texts: play, isOld: v.optional(v.boolean()) }),
  ),
  addedDate: v.optional(v.string()),
  refusal,
});
const toldEntry = v.nullable(v.object({ told: v.array(texts), isHeard: v.boolean(), refusal }));

const schemas: Readonly<Record<string, v.GenericSchema>> = {
  play: toldPlay,
  ...Object.fromEntries(entryParts.map(part => [part, toldEntry])),
  deletedPlay: v.nullable(v.object({ gameId: id, addedDate: v.optional(v.string()), refusal })),
  newGame: v.object({
    sent: v.nullable(v.object(sending)),
    hadEntry: v.optional(v.boolean()),
    refusal,
  }),
  deletedGame: v.object({
    name: v.optional(v.string()),
    bggId: id,
    collId: id,
    addedDate: v.nullable(v.string()),
    lastCollId: v.number(),
    refusal,
  }),
  mergedPlayer: v.object({
    name: v.string(),
    bggUsername: v.nullable(v.string()),
    survivorId: v.number(),
  }),
  formerPlays: ids,
  formerNames: v.object({ players: ids, locations: ids }),
  import: v.object({
    lastCollId: v.number(),
    knowsResults: v.optional(v.boolean()),
    said: v.optional(v.object({ comment: collIds, rating: collIds })),
  }),
};

type Row = Readonly<{ kind: string; data: string | null }>;

/** Whether a change or note that comes from a file can be read: one that cannot would hold up all others. */
export function isReadable({ kind, data }: Row): boolean {
  try {
    return schemas[kind] !== undefined && v.is(schemas[kind], JSON.parse(data ?? 'null'));
  } catch {
    return false;
  }
}
