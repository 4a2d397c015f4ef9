import { useMediaQuery } from '#/app/use_media_query';
import { ResDimensions } from '#/res/res_dimensions';

/**
 * In how many columns a grid stands: on a phone, on a tablet held upright, and on one held across. Large letters
 * leave a phone room for two.
 */
export function useColumns(phone = 2, upright = 3, across = 5): number {
  const isTablet = useMediaQuery(ResDimensions.tablet);
  const isLandscape = useMediaQuery('(orientation: landscape)');
  const hasLargeLetters = useMediaQuery(ResDimensions.largeLetters);
  if (!isTablet) return hasLargeLetters ? Math.min(phone, 2) : phone;
  return isLandscape ? across : upright;
}
