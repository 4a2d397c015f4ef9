import { inTurn } from '#/extensions/in_turn';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/**
 * The plays and games that were changed or deleted here lately, or of whose change BGG has not heard:
 * there was no connection, or the page was closed too soon. An import must not take BGG's older word
 * for them.
 */

const KEY = 'recent_edits';
/** BGG answers with what it knew a while ago, and a long log takes minutes to arrive. */
const RECENT = 60 * 60 * 1000;
/** So many in a row mean that there is no connection, or that the password is wrong. */
const TOO_MANY_FAILURES = 3;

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

/**
 * Sends what BGG has not heard of yet. One after the other: each of them signs in, and BGG locks out
 * whoever does that too often. `send` tells whether it worked.
 */
export async function sendMissedEdits(
  services: Services,
  kind: Kind,
  send: (id: number) => Promise<boolean>,
): Promise<void> {
  let failures = 0;
  for (const [id, isSent] of await getRecentEdits(services, kind)) {
    if (isSent) continue;
    const hasArrived = await send(id).catch(error => {
      LogsModule.logErrorToDataBase(error);
      return false;
    });
    failures = hasArrived ? 0 : failures + 1;
    if (failures === TOO_MANY_FAILURES) return;
  }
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
