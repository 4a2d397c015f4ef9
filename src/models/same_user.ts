/** To BGG, "Nora" and "nora" are one user. */
export const userKey = (name: string | null | undefined): string => name?.toLowerCase() ?? '';

/** Nobody is the same user as somebody without a name. */
export const isSameUser = (one: string | null | undefined, other: string | null | undefined) =>
  userKey(one) !== '' && userKey(one) === userKey(other);
