export type LocationState = Readonly<{
  id: number | null;
  name: string;
  /** ARGB hex. */
  color: string | null;
  countPlays: number | null;
}>;
