/*
 * Checks the geometry of tiles and bubbles without a real canvas: `recorder` stands in for the 2D
 * context and notes the calls in their order.
 */
import { expect, test } from 'vitest';
import { centeredSquare, compositeCentered, type Drawing, drawBubble } from './image';

/** Notes what is drawn, with the colour that it is drawn in. */
function recorder() {
  const drawn: unknown[][] = [];
  // The colour is read at the moment of drawing, so setting `fillStyle` too late would show in the
  // notes. Fonts are not noted.
  const picture = {
    fillStyle: '',
    beginPath: () => {},
    arc: (x: number, y: number, radius: number) => drawn.push(['circle', x, y, radius]),
    fill: () => drawn.push(['fill', picture.fillStyle]),
    fillText: (text: string, x: number, y: number) =>
      drawn.push([text, x, y, picture.fillStyle, picture.textAlign, picture.textBaseline]),
    // Only the numbers are kept: the square cut from the source, then the area it fills.
    drawImage: (_source: unknown, ...area: number[]) => drawn.push(area),
  } as unknown as Drawing;
  return { picture, drawn };
}

// The second case has an odd remainder: (301 - 200) / 2 is 50.5, rounded down to 50.
test.each([
  [300, 200, { x: 50, y: 0, side: 200 }],
  [200, 301, { x: 0, y: 50, side: 200 }],
  [120, 120, { x: 0, y: 0, side: 120 }],
])('the middle of a picture of %i × %i', (width, height, square) => {
  expect(centeredSquare(width, height)).toEqual(square);
});

test('a cover becomes a tile, and one without pixels leaves the picture as it is', () => {
  const { picture, drawn } = recorder();
  compositeCentered(picture, { width: 300, height: 200 } as ImageBitmap);
  compositeCentered(picture, { width: 0, height: 0 } as ImageBitmap);
  // A single entry proves that the picture without pixels was skipped.
  expect(drawn).toEqual([[50, 0, 200, 200, 0, 0, 75, 75]]);
});

test('a bubble has its value above the centre and its caption below', () => {
  const { picture, drawn } = recorder();
  drawBubble(picture, {
    x: 100,
    y: 60,
    radius: 45,
    color: 'red',
    textColor: 'white',
    value: '12',
    valueFont: '24px sans-serif',
    caption: 'wins',
    captionFont: '14px sans-serif',
  });
  // The texts lie 13 from the centre, which is 0.3 × 45 rounded down: 60 - 13 = 47 and 60 + 13 =
  // 73.
  expect(drawn).toEqual([
    ['circle', 100, 60, 45],
    ['fill', 'red'],
    ['12', 100, 47, 'white', 'center', 'middle'],
    ['wins', 100, 73, 'white', 'center', 'middle'],
  ]);
});
