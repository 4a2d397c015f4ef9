/** The size of a picture, and its main colours as ARGB hex where it has them. */
export type ImagePaletteInfo = Readonly<{
  dominantColor: string | null;
  mutedColor: string | null;
  darkMutedColor: string | null;
  width: number;
  height: number;
}>;
