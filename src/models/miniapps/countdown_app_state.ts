export type CountdownAppState = Readonly<{
  /** Seconds. */
  duration: number;
  soundAtTheEnd: boolean;
}>;
