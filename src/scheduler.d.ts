declare module 'scheduler' {
  /** Into how many pieces a second of drawing is divided. */
  export function unstable_forceFrameRate(pieces: number): void;
}
