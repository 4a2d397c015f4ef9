import { groundOfText } from '#/extensions/color';
import { centerText } from '#/extensions/image';
import {
  type Canvas,
  createCanvas,
  drawSquare,
  font,
  inside,
  readPictures,
} from '#/services/images/canvas';
import {
  drawGame,
  type GameOnCard,
  PIXELS,
  paper,
  readCover,
  WIDTH,
  write,
} from '#/services/images/card';

/** A player's photo, or an icon or initials on the player's colour. */
export type Face = Readonly<{
  photo: Blob | null;
  /** The outline of a picture of 24 units. */
  icon: string | null;
  letters: string;
  color: string;
}>;

type PodiumToDraw = Readonly<{
  /** For the podium of a play, what was played. */
  game: GameOnCard | null;
  covers: readonly Blob[];
  title: string;
  subtitle: string;
  /** No one has won yet, or all have lost: there is no first place. */
  isUndecided: boolean;
  /** The first one first. Players who share a place stand there together. */
  places: readonly Readonly<{ faces: readonly Face[]; names: string; score: string }>[];
}>;

/** Of the header and three places; each further place is a row below them. */
const HEIGHT = 400;
/** Of the header and one place. */
const LOW = 320;
const ROW = 70;
const MOST_COVERS = 5;

const gold = '#ffc107';

/** The positions of the three best: the middle of their number, and the side of their picture. */
const steps = [
  { x: 140, y: 146, side: 90 },
  { x: 52, y: 226, side: 70 },
  { x: 228, y: 226, side: 70 },
];

/** The standings of a league, a campaign or a game night. */
export async function drawPodium(podium: PodiumToDraw): Promise<Blob> {
  const { game, covers, title, subtitle, places, isUndecided } = podium;
  const further = Math.max(0, places.length - steps.length);
  const height = places.length < 2 ? LOW : HEIGHT + ROW * further;
  const shown = await readPictures(covers.slice(0, MOST_COVERS), 54 * PIXELS);
  const faces = await Promise.all(places.map(place => readFaces(place.faces)));
  const canvas = createCanvas(WIDTH * PIXELS, height * PIXELS, paper);
  canvas.scale(PIXELS, PIXELS);

  if (game) drawGame(canvas, game, await readCover(game), { height, top: 14, side: 58 });
  drawCovers(canvas, shown, covers.length - shown.length);
  const top = game ? 92 : covers.length > 0 ? 90 : 50;
  write(canvas, title, {
    x: WIDTH / 2,
    y: top,
    width: 256,
    size: 15,
    color: '#ffffff',
    bold: true,
    lines: game ? 2 : 1,
  });
  write(canvas, subtitle, { x: WIDTH / 2, y: top + (game ? 26 : 20), width: 256, size: 11 });

  for (const [index, { names, score }] of places.entries()) {
    const place = { names, score, faces: faces[index] ?? [] };
    if (index < steps.length) drawOnStep(canvas, place, index, isUndecided);
    else drawBelow(canvas, place, index);
  }
  return canvas.canvas.convertToBlob({ type: 'image/png' });
}

type Place = Readonly<{ names: string; score: string; faces: readonly ReadFace[] }>;

function drawOnStep(
  canvas: Canvas,
  { names, score, faces }: Place,
  index: number,
  isUndecided: boolean,
): void {
  const { x, y, side } = steps[index] as (typeof steps)[number];
  const isFirst = index === 0;
  if (!isUndecided) {
    const left = isFirst ? x - 14 : x;
    write(canvas, String(index + 1), { x: left, y, width: 40, size: 18, bold: true });
    if (isFirst) drawIcon(canvas, trophy, { x: x + 2, y: y - 12, side: 24, color: gold });
  }
  const bottom = y + 14 + side;
  drawFaces(canvas, faces, x - side / 2, y + 14, side);
  write(canvas, names, { x, y: bottom + 16, width: isFirst ? 102 : 92, size: 11, lines: 2 });
  write(canvas, score, { x, y: bottom + 38, width: 92, size: 13, color: gold, bold: true });
}

/** One of the further places, in a row of its own. */
function drawBelow(canvas: Canvas, { names, score, faces }: Place, index: number): void {
  const y = HEIGHT - 30 + ROW * (index - steps.length) + ROW / 2;
  write(canvas, String(index + 1), { x: 22, y, width: 28, size: 16, bold: true });
  drawFaces(canvas, faces, 42, y - 25, 50);
  write(canvas, names, { x: 102, y, width: 108, size: 11, lines: 2, align: 'left' });
  const right = WIDTH - 12;
  write(canvas, score, {
    x: right,
    y,
    width: 60,
    size: 12,
    color: gold,
    bold: true,
    align: 'right',
  });
}

/** A line in which each covers a part of the one before, and the number of those without room. */
function drawCovers(canvas: Canvas, covers: readonly (ImageBitmap | null)[], rest: number): void {
  const [side, step] = [54, 54 * 0.7];
  const count = covers.length + (rest > 0 ? 1 : 0);
  if (count === 0) return;
  const left = (WIDTH - side - (count - 1) * step) / 2;
  for (const [index, cover] of covers.entries()) {
    const x = left + index * step;
    disc(canvas, x - 2, 14, side + 4, paper);
    disc(canvas, x, 16, side, '#616161');
    if (cover) round(canvas, cover, x, 16, side);
  }
  if (rest <= 0) return;
  const x = left + covers.length * step;
  disc(canvas, x + 6, 25, 36, '#9e9e9e');
  centerText(canvas, `+${rest}`, font(13, 700), paper, x + 24, 43);
}

type ReadFace = Omit<Face, 'photo'> & Readonly<{ photo: ImageBitmap | null }>;

async function readFaces(faces: readonly Face[]): Promise<ReadFace[]> {
  const photos = await readPictures(
    faces.map(({ photo }) => photo),
    90 * PIXELS,
  );
  return faces.map((face, index) => ({ ...face, photo: photos[index] ?? null }));
}

/** One face, or several in one circle. */
function drawFaces(
  canvas: Canvas,
  faces: readonly ReadFace[],
  x: number,
  y: number,
  side: number,
): void {
  const [first] = faces;
  if (first && faces.length === 1) {
    drawFace(canvas, first, x, y, side);
    return;
  }
  disc(canvas, x, y, side, '#424242');
  const shown = faces.slice(0, faces.length > 4 ? 3 : 4);
  const small = side * 0.4;
  const rows = Math.ceil((shown.length + Number(faces.length > 4)) / 2);
  const placeOf = (index: number) => {
    const isAlone = index === shown.length - 1 && index % 2 === 0 && faces.length <= 4;
    return [
      x + side / 2 + (isAlone ? -0.5 : (index % 2) - 1) * small,
      y + side / 2 + (Math.floor(index / 2) - rows / 2) * small,
    ] as const;
  };
  for (const [index, face] of shown.entries()) drawFace(canvas, face, ...placeOf(index), small);
  if (faces.length <= 4) return;
  const [left, top] = placeOf(3);
  const rest = `+${faces.length - shown.length}`;
  centerText(canvas, rest, font(small * 0.5, 700), '#ffffff', left + small / 2, top + small / 2);
}

function drawFace(canvas: Canvas, face: ReadFace, x: number, y: number, side: number): void {
  const { photo, icon, letters } = face;
  const { backgroundColor, color } = groundOfText(face.color);
  disc(canvas, x, y, side, backgroundColor);
  const [middleX, middleY] = [x + side / 2, y + side / 2];
  if (photo) round(canvas, photo, x, y, side);
  else if (icon) {
    const [left, top] = [x + side * 0.15, y + side * 0.15];
    drawIcon(canvas, icon, { x: left, y: top, side: side * 0.7, color });
  } else centerText(canvas, letters, font(side * 0.4), color, middleX, middleY);
}

const round = (canvas: Canvas, picture: ImageBitmap, x: number, y: number, side: number): void =>
  inside(canvas, [x, y, side, side], side / 2, () => drawSquare(canvas, picture, x, y, side));

function disc(canvas: Canvas, x: number, y: number, side: number, color: string): void {
  canvas.fillStyle = color;
  canvas.beginPath();
  canvas.arc(x + side / 2, y + side / 2, side / 2, 0, 2 * Math.PI);
  canvas.fill();
}

/** The page's icon font does not reach the worker. */
function drawIcon(
  canvas: Canvas,
  outline: string,
  { x, y, side, color }: Readonly<{ x: number; y: number; side: number; color: string }>,
): void {
  canvas.save();
  canvas.translate(x, y);
  canvas.scale(side / 24, side / 24);
  canvas.fillStyle = color;
  canvas.fill(new Path2D(outline), 'evenodd');
  canvas.restore();
}

/** The cup with its foot, and the two handles. */
const trophy = [
  'M7 3H17V11C17 14 15 15.6 13 15.9V19H17V21H7V19H11V15.9C9 15.6 7 14 7 11Z',
  'M7 5H3V8C3 10.6 5 12.6 7.4 12.9L7 10.8C5.8 10.4 5 9.3 5 8V7H7Z',
  'M17 5H21V8C21 10.6 19 12.6 16.6 12.9L17 10.8C18.2 10.4 19 9.3 19 8V7H17Z',
].join('');
