export type CountdownAppState = Readonly<{
  /** Seconds. */
  duration: number;
  soundAtTheEnd: boolean;
  /**
   * The moment when a running countdown ends, in milliseconds since 1970: so it is right even after
   * the phone was locked or the application closed.
   */
  endsAt: number | null;
  /** Milliseconds that are left of a paused countdown. */
  left: number | null;
}>;

export const CountdownAppState = {
  /** Milliseconds until the end, or null when nothing has been started. */
  getLeft: ({ endsAt, left }: CountdownAppState, now: number): number | null =>
    endsAt === null ? left : Math.max(0, endsAt - now),
};
