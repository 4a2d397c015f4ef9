/** The text fields of a form, in the order in which BGG expects them. */
export type Form = Readonly<Record<string, string>>;

type Value = string | number | boolean | null | undefined;

/** Yes and no are sent as 1 and 0. A missing value is not sent: BGG would store the word "null". */
export const form = (fields: Readonly<Record<string, Value>>): Form =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([name, value]) => {
      if (value === null || value === undefined) return [];
      return [[name, String(typeof value === 'boolean' ? Number(value) : value)]];
    }),
  );
