import { getDay, isChristmas, isHalloween } from '#/extensions/date_time';

/** A figure of the confetti. Flying and carved ones stay upright, others tumble. */
type ConfettiFigure = Readonly<{ outline: string; upright: boolean }>;

/** In a square of 100. Holes run against the direction of the outline around them. */
const outlines = {
  bat: [
    'M50 40L53 35L56 28L58 36C66 28 80 27 94 32C87 36 85 42 86 49C79 46 73 48 70 54',
    'C64 50 56 53 50 64C44 53 36 50 30 54C27 48 21 46 14 49C15 42 13 36 6 32',
    'C20 27 34 28 42 36L44 28L47 35Z',
  ].join(''),
  pumpkin: [
    'M47 38C46 33 49 30 54 28L57 32C53 33 52 35 53 38C70 32 81 42 80 54C79 68 68 76 50 74',
    'C32 76 21 68 20 54C19 42 30 32 47 38Z',
    'M31 47L35 55L44 54ZM69 47L56 54L65 55Z',
    'M30 60C36 71 64 71 70 60L62 62L59 66L54 63L50 66L46 63L41 66L38 62Z',
  ].join(''),
  ghost: [
    'M50 20C61 20 67 29 67 40C72 41 76 38 79 34C85 39 81 49 68 52C68 62 70 70 75 79',
    'C69 80 65 77 62 74C59 79 54 80 50 75C46 80 41 79 38 74C35 77 31 80 25 79',
    'C30 70 32 62 32 52C19 49 15 39 21 34C24 38 28 41 33 40C33 29 39 20 50 20Z',
    'M43 33A3.5 5 0 0 0 43 43A3.5 5 0 0 0 43 33ZM57 33A3.5 5 0 0 0 57 43A3.5 5 0 0 0 57 33Z',
  ].join(''),
  gingerbread: [
    'M50 20C59 20 64 26 64 33C64 38 62 41 59 43L74 43C79 43 81 46 81 49C81 53 78 55 74 55',
    'L62 56L62 64L70 74C73 78 71 82 68 83C65 84 62 83 60 81L50 70L40 81C38 83 35 84 32 83',
    'C29 82 27 78 30 74L38 64L38 56L26 55C22 55 19 53 19 49C19 46 21 43 26 43L41 43',
    'C38 41 36 38 36 33C36 26 41 20 50 20Z',
    'M45 29A2.5 2.5 0 0 0 45 34A2.5 2.5 0 0 0 45 29ZM55 29A2.5 2.5 0 0 0 55 34A2.5 2.5 0 0 0 55 29Z',
    'M50 46A2.5 2.5 0 0 0 50 51A2.5 2.5 0 0 0 50 46ZM50 55A2.5 2.5 0 0 0 50 60A2.5 2.5 0 0 0 50 55Z',
  ].join(''),
};

/** The figure of the day around Halloween and Christmas; on all other days plain paper falls. */
export function confettiFigure(date: string): ConfettiFigure | null {
  if (isChristmas(date)) return { outline: outlines.gingerbread, upright: false };
  if (!isHalloween(date)) return null;
  const outline = [outlines.bat, outlines.pumpkin, outlines.ghost][getDay(date) % 3];
  return outline === undefined ? null : { outline, upright: true };
}
