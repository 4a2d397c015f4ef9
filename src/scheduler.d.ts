declare module 'scheduler' {
  /** In so many pieces a second drawing is divided. */
  export function unstable_forceFrameRate(pieces: number): void;
}
