import * as v from 'valibot';

const value = v.nullable(v.union([v.string(), v.number(), v.boolean()]));

/**
 * Values by name, and at most one such list within. The application sends nothing deeper, and what
 * is nested by the thousand can be read but not written again.
 */
export const flatJson = v.record(v.string(), v.union([value, v.record(v.string(), value)]));
