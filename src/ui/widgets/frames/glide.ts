import { wantsLessMotion } from '#/app/less_motion';

/** How percentages move to a new value; at once for those who asked their device for less motion. */
export const glide = (property: string) => ({
  transition: `${property} 500ms ease-out`,
  '@media (prefers-reduced-motion: reduce)': { transition: 'none' },
});

/** From far below only the end of the way is shown: nobody can read what flies by. */
export function glideToTop(list: HTMLElement): void {
  const still = wantsLessMotion();
  list.scrollTop = Math.min(list.scrollTop, 2 * list.clientHeight);
  list.scrollTo({ top: 0, behavior: still ? 'instant' : 'smooth' });
}
