import { useMediaQuery } from '#/app/use_media_query';
import { ResDimensions } from '#/res/res_dimensions';

/** In how many columns a grid stands: on a phone, on a tablet held upright, and on one held across. */
export function useColumns(phone = 2, upright = 3, across = 5): number {
  const isTablet = useMediaQuery(ResDimensions.tablet);
  const isLandscape = useMediaQuery('(orientation: landscape)');
  if (!isTablet) return phone;
  return isLandscape ? across : upright;
}
