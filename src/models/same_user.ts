/** To BGG, "Nora" and "nora" are one user. */
export const userKey = (name: string | null | undefined): string => name?.toLowerCase() ?? '';

/** Two missing names do not make the same user. */
export const isSameUser = (one: string | null | undefined, other: string | null | undefined) =>
  userKey(one) !== '' && userKey(one) === userKey(other);
