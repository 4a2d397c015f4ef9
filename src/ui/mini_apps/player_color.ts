import { contrastColor, groundOfText } from '#/extensions/color';
import { ResColors } from '#/res/res_colors';

/** The ground of a player's counter, by the position at the table, and what stands out on it. */
export function playerColor(position: number) {
  const shades = ResColors.getThemeColor(position);
  // White needs a darker ground than black a light one to be read from the other end of the table.
  return groundOfText(contrastColor(shades[500]) === '#ffffff' ? shades[800] : shades[500]);
}
