import { drawSquare, inside, readPictures } from '#/services/images/canvas';
import { arrange } from '#/services/images/mosaic';
import { drawSheet, type Heading, scaleOf } from '#/services/images/sheet';

type CoversToDraw = Readonly<{
  heading: Heading;
  covers: readonly Blob[];
  /** The side of a cover, and the space that it gets in addition. */
  cell: number;
  padding: number;
}>;

/** Covers as squares, all of one size. */
export async function drawGrid({ heading, covers, cell, padding }: CoversToDraw): Promise<Blob> {
  const pictures = await readCovers(covers, cell);
  const columns = columnsFor(pictures.length);
  const width = columns * (cell + padding);
  const side = (width - padding) / columns - padding;
  const rows = Math.ceil(pictures.length / columns);
  return drawSheet(heading, {
    width,
    height: rows * (side + padding) + padding,
    draw: canvas => {
      for (const [index, picture] of pictures.entries()) {
        const { x, y } = cellAt(index, pictures.length, columns);
        const left = padding + x * (side + padding);
        const top = padding + y * (side + padding);
        inside(canvas, [left, top, side, side], cornerOf(side, padding), () =>
          drawSquare(canvas, picture, left, top, side),
        );
      }
    },
  });
}

/** Covers at their own proportions. */
export async function drawMosaic({ heading, covers, cell, padding }: CoversToDraw): Promise<Blob> {
  const pictures = await readCovers(covers, cell);
  const columns = columnsFor(pictures.length);
  const width = columns * (cell + padding);
  const { areas, height } = arrange(pictures, columns, width, padding);
  return drawSheet(heading, {
    width,
    height,
    draw: canvas => {
      for (const [index, area] of areas.entries()) {
        inside(canvas, area, cornerOf(cell, padding), () =>
          canvas.drawImage(pictures[index] as ImageBitmap, ...area),
        );
      }
    },
  });
}

/** About as many rows as columns. */
export const columnsFor = (count: number): number => Math.ceil(Math.sqrt(count));

/** The position of a cell, counted in cells. An incomplete last row is centred. */
export function cellAt(index: number, count: number, columns: number): { x: number; y: number } {
  const y = Math.floor(index / columns);
  const inRow = Math.min(columns, count - y * columns);
  return { x: (index % columns) + (columns - inRow) / 2, y };
}

/** Covers that touch each other have no round corners. */
const cornerOf = (side: number, padding: number): number =>
  padding > 0 ? Math.min(side * 0.04, padding) : 0;

async function readCovers(covers: readonly Blob[], cell: number): Promise<ImageBitmap[]> {
  const width = columnsFor(covers.length) * cell;
  const pictures = await readPictures(covers, cell * scaleOf(width, width));
  const readable = pictures.filter(picture => picture !== null);
  if (readable.length === 0) throw new Error('None of the covers could be loaded');
  return readable;
}
