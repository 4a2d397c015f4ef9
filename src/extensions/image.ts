/** The parts of the 2D context that drawing uses, of an `OffscreenCanvas` or of a canvas on the page. */
export type Drawing = Pick<
  OffscreenCanvasRenderingContext2D,
  | 'arc'
  | 'beginPath'
  | 'drawImage'
  | 'fill'
  | 'fillStyle'
  | 'fillText'
  | 'font'
  | 'textAlign'
  | 'textBaseline'
>;

const tileSize = 75;

/** The largest square in the middle of a picture. */
export function centeredSquare(
  width: number,
  height: number,
): { x: number; y: number; side: number } {
  const side = Math.min(width, height);
  return { x: Math.floor((width - side) / 2), y: Math.floor((height - side) / 2), side };
}

/** Draws the middle of a cover as a small tile into the top left corner. */
export function compositeCentered(
  destination: Drawing,
  source: ImageBitmap | OffscreenCanvas | HTMLCanvasElement,
): void {
  const { x, y, side } = centeredSquare(source.width, source.height);
  // A canvas refuses to draw a picture without pixels.
  if (side > 0) destination.drawImage(source, x, y, side, side, 0, 0, tileSize, tileSize);
}

/** Colours and fonts are CSS texts. */
export type Bubble = Readonly<{
  x: number;
  y: number;
  radius: number;
  color: string;
  textColor: string;
  value: string;
  valueFont: string;
  caption: string;
  captionFont: string;
}>;

/** A filled circle with a value over a caption. */
export function drawBubble(picture: Drawing, bubble: Bubble): void {
  const { x, y, radius, textColor } = bubble;
  picture.fillStyle = bubble.color;
  picture.beginPath();
  picture.arc(x, y, radius, 0, 2 * Math.PI);
  picture.fill();
  const distance = Math.floor(0.3 * radius);
  centerText(picture, bubble.value, bubble.valueFont, textColor, x, y - distance);
  centerText(picture, bubble.caption, bubble.captionFont, textColor, x, y + distance);
}

/** Writes a text around a point. */
export function centerText(
  picture: Drawing,
  text: string,
  font: string,
  color: string,
  x: number,
  y: number,
): void {
  picture.font = font;
  picture.fillStyle = color;
  picture.textAlign = 'center';
  picture.textBaseline = 'middle';
  picture.fillText(text, x, y);
}
