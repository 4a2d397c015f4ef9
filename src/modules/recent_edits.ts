import { inTurn } from '#/extensions/in_turn';
import type { Services } from '#/modules/services';

/**
 * The plays and games that were changed or deleted here lately, or of whose change BGG has not heard:
 * there was no connection, or the page was closed too soon. An import must not take BGG's older word
 * for them.
 */

const KEY = 'recent_edits';
/** BGG answers with what it knew a while ago, and a long log takes minutes to arrive. */
const RECENT = 60 * 60 * 1000;

/** What is gone here has only the id that BGG gave to the play, or to the entry of the collection. */
type Kind = 'plays' | 'games' | 'deletedPlays' | 'deletedEntries';
type Edit = Readonly<{ time: number; isSent: boolean }>;
type Edits = Readonly<Record<string, Edit>>;

export const noteEdit = (services: Services, kind: Kind, id: number): Promise<void> =>
  change(services, edits => ({ ...edits, [`${kind} ${id}`]: { time: Date.now(), isSent: false } }));

/** BGG has it now as it is here. */
export const noteEditAsSent = (services: Services, kind: Kind, id: number): Promise<void> =>
  change(services, ({ [`${kind} ${id}`]: edit, ...others }) =>
    edit ? { ...others, [`${kind} ${id}`]: { ...edit, isSent: true } } : others,
  );

/** Another log takes the place of this one, where the ids mean others. */
export const forgetEdits = (services: Services): Promise<void> => change(services, () => ({}));

/** By id, whether BGG has heard of the edit. */
export async function getRecentEdits(
  services: Services,
  kind: Kind,
): Promise<ReadonlyMap<number, boolean>> {
  const edits = Object.entries(await read(services));
  return new Map(
    edits.flatMap(([name, { isSent }]) => {
      const [ofKind, id] = name.split(' ');
      return ofKind === kind ? [[Number(id), isSent] as const] : [];
    }),
  );
}

async function read({ platform }: Services): Promise<Edits> {
  const edits: Edits = JSON.parse((await platform.keyValueStore.read(KEY)) ?? '{}');
  const isRecent = ({ time, isSent }: Edit) => !isSent || time > Date.now() - RECENT;
  return Object.fromEntries(Object.entries(edits).filter(([, edit]) => isRecent(edit)));
}

const change = (services: Services, update: (edits: Edits) => Edits): Promise<void> =>
  inTurn(KEY, async () => {
    const edits = update(await read(services));
    await services.platform.keyValueStore.write(KEY, JSON.stringify(edits));
  });
