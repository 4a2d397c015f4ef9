export type Move = 'UP' | 'DOWN' | 'LEFT' | 'RIGHT';

/** The direction of a finger's movement in pixels; null if it hardly moved. */
export function swipeDirection(right: number, down: number): Move | null {
  if (Math.max(Math.abs(right), Math.abs(down)) <= 30) return null;
  if (Math.abs(right) > Math.abs(down)) return right > 0 ? 'RIGHT' : 'LEFT';
  return down > 0 ? 'DOWN' : 'UP';
}
