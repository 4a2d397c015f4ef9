/*
 * Checks which dates give a figure, and that it differs between neighbouring days.
 */
import { expect, test } from 'vitest';
import { confettiFigure } from '#/ui/widgets/decoration/confetti_figure';

test('each day of Halloween has its figure, Christmas another one, and other days none', () => {
  const on = (day: string) => confettiFigure(`2024-${day} 20:00:00`);
  const halloween = ['10-29', '10-30', '10-31'].map(on);
  expect(new Set(halloween.map(figure => figure?.outline)).size).toBe(3);
  expect(halloween.every(figure => figure?.upright)).toBe(true);
  // Three days apart, both leave the same remainder when divided by 3, so the figure comes round
  // again.
  expect(on('10-28')).toEqual(on('10-31'));
  expect(on('12-24')).toMatchObject({ upright: false });
  expect([on('11-01'), on('12-26'), on('07-04')]).toEqual([null, null, null]);
});
