import { wantsLessMotion } from '#/app/less_motion';

/** From far below only the end of the way is shown: nobody can read what flies by. */
export function glideToTop(list: HTMLElement): void {
  const still = wantsLessMotion();
  list.scrollTop = Math.min(list.scrollTop, 2 * list.clientHeight);
  list.scrollTo({ top: 0, behavior: still ? 'instant' : 'smooth' });
}
