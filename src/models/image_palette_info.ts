/** What a picture's pixels tell: its size and its main colours, ARGB hex, where it has them. */
export type ImagePaletteInfo = Readonly<{
  dominantColor: string | null;
  mutedColor: string | null;
  darkMutedColor: string | null;
  width: number;
  height: number;
}>;
