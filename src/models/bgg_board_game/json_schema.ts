import * as v from 'valibot';

/** BGG writes one and the same value now as a number and now as a text of digits. */
export const text = v.pipe(v.union([v.string(), v.number()]), v.transform(String));

const numeric = v.pipe(
  v.union([v.number(), v.pipe(v.string(), v.trim(), v.nonEmpty(), v.transform(Number))]),
  v.number(),
);

export const integer = v.pipe(numeric, v.safeInteger());

export const textOr = (missing: string) => v.nullish(text, missing);
/** For what a page can do without. */
export const anyText = textOr('');
export const optionalText = v.nullish(text, null);
export const optionalInteger = v.nullish(integer, null);

export const record = <const T extends v.ObjectEntries>(entries: T) =>
  v.pipe(v.object(entries), v.readonly());

/**
 * A list of BGG. Entries that cannot be read are left out; if none can be read, the whole list is an error.
 */
export const entries = <const T extends v.GenericSchema>(item: T) =>
  v.pipe(
    v.nullish(v.array(v.unknown()), []),
    v.rawTransform(({ dataset, addIssue, NEVER }): readonly v.InferOutput<T>[] => {
      const read = dataset.value.map(entry => v.safeParse(item, entry));
      const readable = read.flatMap(({ success, output }) => (success ? [output] : []));
      if (readable.length > 0 || read.length === 0) return readable;
      addIssue({ message: 'None of the entries can be read' });
      return NEVER;
    }),
  );

/** A missing list is an empty one. */
export const list = <const T extends v.GenericSchema>(item: T) =>
  v.pipe(v.nullish(v.array(item), []), v.readonly());
