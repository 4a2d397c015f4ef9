/**
 * Two values of independent types, read-only once built.
 */
export type Pair<First, Second> = Readonly<{
  first: First;
  second: Second;
}>;
